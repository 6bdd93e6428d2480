import { DmnModdle, type DmnElement, type DmnRule, type DmnTable } from 'dmn-moddle';
import { logger } from '@vylo/core/logger/logger';

const HIT_POLICIES = ['FIRST', 'UNIQUE', 'COLLECT', 'RULE ORDER'] as const;
type HitPolicy = (typeof HIT_POLICIES)[number];

export interface RuleRow {
  /** From 1. */
  number: number;
  /** One test for each input. */
  inputValues: string[];
  /** One for each output. */
  outputValues: unknown[];
}

export interface TableSpec {
  hitPolicy: HitPolicy;
  rules: RuleRow[];
  inputExpressions: string[];
  outputNames: string[];
}

export interface DecisionNode {
  decisionTable: TableSpec;
  /** The ids of those whose results it reads. */
  requiredDecisions: string[];
}

/** Decisions by id. */
export type DecisionGraph = ReadonlyMap<string, DecisionNode>;

/** Reads a file of decision tables. Whatever is wrong with it shows here, and not for some people only. */
export async function loadDecisionModel(xml: string): Promise<DecisionGraph> {
  // Otherwise the reader leaves out what it can't read, even whole rules.
  const { rootElement } = await new DmnModdle().fromXML(xml, 'dmn:Definitions', { lax: false });
  const decisions = rootElement.drgElement?.flatMap(({ id, decisionLogic, informationRequirement }) =>
    decisionLogic
      ? [
          [
            id,
            {
              decisionTable: readDecisionTable(id, decisionLogic),
              requiredDecisions: requiredDecisions(informationRequirement),
            },
          ] as const,
        ]
      : [],
  );
  const graph = new Map(decisions);
  for (const id of graph.keys()) refuseCircles(id, graph);
  return graph;
}

const requiredDecisions = (requirements: DmnElement['informationRequirement'] = []): string[] =>
  requirements.flatMap(({ requiredDecision }) => requiredDecision?.href.replace('#', '') ?? []);

function refuseCircles(id: string, graph: DecisionGraph, path: readonly string[] = []): void {
  if (path.includes(id)) throw new Error(`Decision "${id}" requires itself`);
  for (const required of graph.get(id)?.requiredDecisions ?? [])
    refuseCircles(required, graph, [...path, id]);
}

const isHitPolicy = (text: string | undefined): text is HitPolicy =>
  HIT_POLICIES.some((hitPolicy) => hitPolicy === text);

function readDecisionTable(
  id: string,
  { hitPolicy, input = [], output = [], rule = [] }: DmnTable,
): TableSpec {
  if (!isHitPolicy(hitPolicy)) throw new Error(`Unsupported hit policy ${hitPolicy}`);
  if (output.length === 0) throw new Error(`Decision "${id}" has no output`);
  if (rule.length === 0) logger.warn(`The decision table for decision '${id}' contains no rules.`);
  return {
    hitPolicy,
    rules: rule.map(readRule),
    inputExpressions: input.map(({ id: inputId, label, inputExpression }) => {
      const expression = inputExpression?.text || label;
      if (!expression) throw new Error(`No input variable or expression set for input '${inputId}'`);
      return expression;
    }),
    outputNames: output.map(({ id: outputId, name }) => {
      if (!name) throw new Error(`No name set for output "${outputId}"`);
      return name;
    }),
  };
}

/** A test that every value passes. */
export const ANYTHING = '-';

/** Yes and no are compared as texts. */
const TESTS: Readonly<Record<string, string>> = { '': ANYTHING, true: '"true"', false: '"false"' };

function readRule({ inputEntry = [], outputEntry }: DmnRule, index: number): RuleRow {
  const number = index + 1;
  if (!outputEntry) throw new Error(`Rule ${number} has no output`);
  return {
    number,
    inputValues: inputEntry.map(({ text = '' }) => TESTS[text] ?? text),
    outputValues: outputEntry.map(({ text }) => (text ? (JSON.parse(text) as unknown) : null)),
  };
}
