/** A smooth line through measured points: a straight one of degree 1, a slightly bent one of degree 2. */
export class Curve {
  private constructor(private readonly factors: readonly number[]) {}

  /** The line that lies closest to all the points: the least squares. */
  static through(xs: readonly number[], ys: readonly number[], degree: number): Curve {
    const size = degree + 1;
    const rows = Array.from({ length: size }, () => new Array<number>(size + 1).fill(0));
    for (const [index, x] of xs.entries()) {
      for (const [power, row] of rows.entries()) {
        for (let column = 0; column < size; column++) row[column]! += x ** (power + column);
        row[size]! += ys[index]! * x ** power;
      }
    }
    solve(rows);
    return new Curve(rows.map((row, index) => row[size]! / row[index]!));
  }

  at(x: number): number {
    return this.factors.reduceRight((sum, factor) => sum * x + factor, 0);
  }
}

/** Leaves each row with one unknown. */
function solve(rows: number[][]): void {
  for (const [index, row] of rows.entries()) {
    for (const other of rows) {
      if (other === row) continue;
      const share = other[index]! / row[index]!;
      for (let column = index; column < row.length; column++) other[column]! -= share * row[column]!;
    }
  }
}
