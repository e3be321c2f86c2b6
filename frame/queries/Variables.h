#pragma once

#include <vector>

#include "frame/model/ParameterCreateStmt.h"
#include "frame/queries/Names.h"

/** The parameters and variables that `block` itself declares, as written. */
std::vector<Name> declaredVariables(const CompoundStmt &block);

/** Those of `block` and of every program and block inside it, outer ones first. */
std::vector<Name> allVariables(const CompoundStmt &block);
