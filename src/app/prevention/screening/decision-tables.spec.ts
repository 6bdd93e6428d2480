import { logger } from '@vylo/core/logger/logger';
import { loadDecisionModel, runDecision } from './decision-tables';

interface Table {
  hitPolicy?: string;
  inputs?: string[];
  outputs?: string[];
  /** Cells of inputs, then of outputs. */
  rules: string[][];
  requires?: string[];
}

const escape = (text: string) => text.replace('<', '&lt;');

function decision(id: string, { hitPolicy, inputs = ['x'], outputs = ['out'], rules, requires = [] }: Table) {
  const cell = (text: string, column: number) => {
    const tag = column < inputs.length ? 'inputEntry' : 'outputEntry';
    return `<${tag}><text>${escape(text)}</text></${tag}>`;
  };
  return `<decision id="${id}" name="${id}">
    ${requires.map((one) => `<informationRequirement><requiredDecision href="#${one}"/></informationRequirement>`).join('')}
    <decisionTable ${hitPolicy ? `hitPolicy="${hitPolicy}"` : ''}>
      ${inputs.map((text) => `<input><inputExpression><text>${text}</text></inputExpression></input>`).join('')}
      ${outputs.map((name) => `<output name="${name}"/>`).join('')}
      ${rules.map((cells) => `<rule>${cells.map(cell).join('')}</rule>`).join('')}
    </decisionTable></decision>`;
}

const load = (tables: Record<string, Table>) =>
  loadDecisionModel(`<definitions xmlns="https://www.omg.org/spec/DMN/20191111/MODEL/" id="d" name="d" namespace="n">
    ${Object.entries(tables)
      .map(([id, table]) => decision(id, table))
      .join('')}</definitions>`);

const run = async (tables: Record<string, Table>, context = {}) =>
  runDecision('main', await load(tables), context);

const TWO_HITS = [
  ['< 10', '1'],
  ['< 20', '2'],
];

describe('a decision table', () => {
  beforeEach(() => void vi.spyOn(logger, 'warn').mockReturnValue());

  it.each([
    ['the first hit', 'FIRST', 5, { out: 1 }],
    ['all hits', 'COLLECT', 5, [{ out: 1 }, { out: 2 }]],
    ['all hits in their order', 'RULE ORDER', 5, [{ out: 1 }, { out: 2 }]],
    ['the one hit', undefined, 15, { out: 2 }],
    ['all names without a hit', 'FIRST', 25, { out: undefined }],
    ['an empty list without a hit', 'COLLECT', 25, []],
    ['no hit for what is not known', 'COLLECT', undefined, []],
  ])('gives %s', async (_, hitPolicy, x, result) => {
    expect(await run({ main: { hitPolicy, rules: TWO_HITS } }, { x })).toStrictEqual(result);
  });

  it('with one possible hit refuses two', async () => {
    await expect(run({ main: { rules: TWO_HITS } }, { x: 5 })).rejects.toThrow(
      'Decision "main" is not unique but hit policy is UNIQUE.',
    );
  });

  it('compares yes and no, takes an empty test as passed, and nests outputs', async () => {
    const main: Table = {
      hitPolicy: 'FIRST',
      inputs: ['High Blood', 'Smoke'],
      outputs: ['advice.text', 'advice.weight', 'none'],
      rules: [
        ['false', '', '"no"', '1', ''],
        ['true', '', '"yes"', '2', ''],
      ],
    };
    expect(await run({ main }, { highBlood: true })).toEqual({ advice: { text: 'yes', weight: 2 } });
  });

  it('reads the results of others, each evaluated once', async () => {
    const debug = vi.spyOn(logger, 'debug').mockReturnValue();
    const tables: Record<string, Table> = {
      base: { hitPolicy: 'COLLECT', outputs: ['all'], rules: TWO_HITS },
      one: { hitPolicy: 'FIRST', outputs: ['x'], requires: ['base'], rules: [['-', '3']] },
      main: { hitPolicy: 'FIRST', requires: ['base', 'one'], rules: [['3', '"replaced"']] },
    };
    const context = { x: 5 };
    expect(await run(tables, context)).toEqual({ out: 'replaced' });
    expect(context).toEqual({ x: 3, all: [1, 2] });
    expect(debug.mock.calls.flat().filter((line) => String(line).endsWith('base'))).toHaveLength(1);
  });

  it.each<[string, Record<string, Table>, string]>([
    ['another hit policy', { main: { hitPolicy: 'PRIORITY', rules: [] } }, 'Unsupported hit policy PRIORITY'],
    ['a formula as output', { main: { rules: [['-', '1 + 1']] } }, 'JSON'],
    ['an input without a name', { main: { inputs: [''], rules: [] } }, 'No input variable or expression set'],
    ['an output without a name', { main: { outputs: [''], rules: [] } }, 'No name set for output'],
    ['a circle', { main: { requires: ['main'], rules: [] } }, 'requires itself'],
  ])('with %s does not load', async (_, tables, message) => {
    await expect(load(tables)).rejects.toThrow(message);
  });

  it('does not load in part', async () => {
    const rule = '<rule><inputEntry><text>-</text></inputEntry><surprise/></rule>';
    await expect(
      loadDecisionModel(`<definitions xmlns="https://www.omg.org/spec/DMN/20191111/MODEL/">
        <decision id="main"><decisionTable>${rule}</decisionTable></decision></definitions>`),
    ).rejects.toThrow('surprise');
  });

  it('says where a text without quotes would match the wrong people', async () => {
    await expect(run({ main: { rules: [['m', '1']] } }, { x: 'm' })).rejects.toThrow(
      /rule 1 of decision main: {2}.*column 1: 'm'/,
    );
  });
});
