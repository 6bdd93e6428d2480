/** What the app uses of the reader, which comes without types. */
declare module 'dmn-moddle' {
  interface DmnText {
    text?: string;
  }
  export interface DmnRule {
    inputEntry?: DmnText[];
    outputEntry?: DmnText[];
  }
  export interface DmnTable {
    /** Missing where the decision is no table. */
    hitPolicy?: string;
    input?: { id: string; label?: string; inputExpression?: DmnText }[];
    output?: { id: string; name?: string }[];
    rule?: DmnRule[];
  }
  export interface DmnElement {
    id: string;
    /** Only decisions have it. */
    decisionLogic?: DmnTable;
    informationRequirement?: { requiredDecision?: { href: string } }[];
  }
  export class DmnModdle {
    fromXML(
      xml: string,
      rootType: 'dmn:Definitions',
      options: { lax: boolean },
    ): Promise<{ rootElement: { drgElement?: DmnElement[] } }>;
  }
}
