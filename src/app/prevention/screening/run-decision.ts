import { unaryTest } from 'feelin';
import { logger } from '@vylo/core/logger/logger';
import { ANYTHING, type DecisionGraph, type RuleRow, type TableSpec } from './decision-graph';
import { type DecisionValues, inputVariableName, mergeDecisionResult, writePath } from './decision-values';

export type DecisionResult = DecisionValues | DecisionValues[];

/** The results of the decisions that it requires are added to the context. */
export function runDecision(
  id: string,
  graph: DecisionGraph,
  context: DecisionValues,
  evaluated = new Set<string>(),
): DecisionResult {
  const decision = graph.get(id);
  if (!decision) throw new Error(`No such decision "${id}"`);
  for (const required of decision.requiredDecisions) {
    if (evaluated.has(required)) continue;
    logger.debug(`Need to evaluate required decision ${required}`);
    mergeDecisionResult(context, runDecision(required, graph, context, evaluated));
    evaluated.add(required);
  }
  return evaluate(id, decision.decisionTable, context);
}

function evaluate(id: string, table: TableSpec, context: DecisionValues): DecisionResult {
  const { hitPolicy, rules, inputExpressions, outputNames } = table;
  const inputs = inputExpressions.map((expression) => context[inputVariableName(expression)]);
  const isHit = (rule: RuleRow): boolean => {
    try {
      return matchRule(rule, inputs);
    } catch (error) {
      throw new Error(`Failed to evaluate rule ${rule.number} of decision ${id}:  ${String(error)}`, {
        cause: error,
      });
    }
  };
  const hits = hitPolicy === 'FIRST' ? [rules.find(isHit)].filter((rule) => !!rule) : rules.filter(isHit);
  if (hits.length === 0 && rules.length > 0) logger.warn(`No rule matched for decision "${id}".`);

  const results = hits.map(({ outputValues }) => toRecord(outputNames, outputValues));
  if (hitPolicy === 'COLLECT' || hitPolicy === 'RULE ORDER') return results;
  if (hits.length > 1) throw new Error(`Decision "${id}" is not unique but hit policy is UNIQUE.`);
  // All names exist, even if nothing matches.
  return results[0] ?? toRecord(outputNames, []);
}

const toRecord = (names: readonly string[], values: readonly unknown[]): DecisionValues =>
  names.reduce<DecisionValues>(
    (record, name, column) => writePath(record, name, values[column] ?? undefined),
    {},
  );

const matchRule = ({ inputValues }: RuleRow, inputs: readonly unknown[]): boolean =>
  inputValues.every((test, column) => {
    // Most cells of a table ask for nothing.
    if (test === ANYTHING) return true;
    try {
      if (column >= inputs.length) throw new Error('There is no such input');
      return passes(test, inputs[column]);
    } catch (error) {
      throw new Error(
        `Failed to evaluate input condition in column ${column + 1}: '${test}': ${String(error)}`,
        {
          cause: error,
        },
      );
    }
  });

function passes(test: string, input: unknown): boolean {
  const { value, warnings } = unaryTest(test, {
    '?': typeof input === 'boolean' ? String(input) : (input ?? null),
  });
  // A text without quotes is taken for a name, and would match those of whom nothing is known.
  const unknownName = warnings.find(({ type }) => type === 'NO_VARIABLE_FOUND');
  if (unknownName) throw new Error(unknownName.message);
  return value === true;
}
