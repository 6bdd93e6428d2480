export interface ListPiece<Row> {
  /** Where its first row stands in the whole list. */
  start: number;
  rows: readonly Row[];
}

const PIECE = 20;

/**
 * Long lists are drawn in pieces, each in an element with the class `list-piece`:
 * browsers would go through every row of a single one at each change, each frame and each touch.
 */
export const toPieces = <Row>(rows: readonly Row[]): ListPiece<Row>[] =>
  Array.from({ length: Math.ceil(rows.length / PIECE) }, (_, index) => {
    const start = index * PIECE;
    return { start, rows: rows.slice(start, start + PIECE) };
  });
