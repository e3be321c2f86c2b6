# Installs the library, its public headers (in one folder), and the files for find_package(zerud) and pkg-config.

include(GNUInstallDirs)
include(CMakePackageConfigHelpers)

set(headers ${CMAKE_INSTALL_INCLUDEDIR}/zerud)
set(package ${CMAKE_INSTALL_LIBDIR}/cmake/zerud)
set(pkgconfig ${CMAKE_INSTALL_LIBDIR}/pkgconfig)

install(FILES ${ZERUD_PUBLIC_HEADERS} DESTINATION ${headers})

install(TARGETS zerud EXPORT zerud INCLUDES DESTINATION ${headers})
install(EXPORT zerud NAMESPACE zerud:: FILE zerudConfig.cmake DESTINATION ${package})
write_basic_package_version_file(zerudConfigVersion.cmake COMPATIBILITY SameMajorVersion)
install(FILES ${CMAKE_CURRENT_BINARY_DIR}/zerudConfigVersion.cmake DESTINATION ${package})

file(RELATIVE_PATH up /${pkgconfig} /)
configure_file(cmake/zerud.pc.in zerud.pc @ONLY)
install(FILES ${CMAKE_CURRENT_BINARY_DIR}/zerud.pc DESTINATION ${pkgconfig})
