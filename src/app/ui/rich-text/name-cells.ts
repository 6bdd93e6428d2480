/**
 * On a narrow screen each row of a table stands by itself, and its values need the names of their columns: the last
 * may be the highest dose. Tables with merged cells or without a row of names stay as they are, and scroll.
 */
export function nameCells(table: HTMLTableElement): void {
  const [head, ...rows] = [...table.rows].map(({ cells }) => [...cells]);
  const names = head?.map(({ textContent }) => textContent.trim()) ?? [];
  const isRegular = [head ?? [], ...rows].every(
    (cells) =>
      cells.length === names.length && cells.every(({ colSpan, rowSpan }) => colSpan * rowSpan === 1),
  );
  // Two columns always fit.
  if (names.length < 3 || !isRegular || !head?.every(({ tagName }) => tagName === 'TH')) return;
  table.classList.add('-named');
  table.rows[0]?.classList.add('-names');
  for (const cells of rows) {
    cells.forEach((cell, column) => {
      const value = document.createElement('div');
      value.append(...cell.childNodes);
      cell.append(value);
      cell.dataset['column'] = names[column];
    });
  }
}
