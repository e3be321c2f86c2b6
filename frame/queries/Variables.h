#pragma once

#include "frame/model/ParameterCreateStmt.h"
#include "frame/queries/Names.h"

/** Adds the parameters and variables that `block` itself declares, as written. */
void collectVariables(const CompoundStmt &block, Names &names);

/** Adds the parameters and variables of `block` and of every program and block nested in it, outer ones first. */
void collectAllVariables(const CompoundStmt &block, Names &names);
