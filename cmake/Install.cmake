# The library, its public headers in one folder, and what find_package(zerud) and pkg-config need.

include(GNUInstallDirs)
include(CMakePackageConfigHelpers)

set(headers ${CMAKE_INSTALL_INCLUDEDIR}/zerud)
set(package ${CMAKE_INSTALL_LIBDIR}/cmake/zerud)
set(pkgconfig ${CMAKE_INSTALL_LIBDIR}/pkgconfig)

install(FILES frame/ZerudParser.h frame/AbstractZerudParser.h frame/AnswerRecords.h frame/ConnType.h
              SQLSplitter/ZerudSplitter.h SQLSplitter/AbstractZerudSplitter.h
        DESTINATION ${headers})

install(TARGETS zerud EXPORT zerud INCLUDES DESTINATION ${headers})
install(EXPORT zerud NAMESPACE zerud:: FILE zerudConfig.cmake DESTINATION ${package})
write_basic_package_version_file(zerudConfigVersion.cmake COMPATIBILITY SameMajorVersion)
install(FILES ${CMAKE_CURRENT_BINARY_DIR}/zerudConfigVersion.cmake DESTINATION ${package})

file(RELATIVE_PATH up /${pkgconfig} /)
configure_file(cmake/zerud.pc.in zerud.pc @ONLY)
install(FILES ${CMAKE_CURRENT_BINARY_DIR}/zerud.pc DESTINATION ${pkgconfig})
