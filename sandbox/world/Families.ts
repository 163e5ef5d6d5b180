/** Which lines belong together: their owner changes from one to the other without signing in anew. */
export class Families {
  #families: readonly (readonly string[])[] = [['71000001', '71000004', '3912345']];

  linesOf(msisdn: string): readonly string[] {
    return this.#families.find((numbers) => numbers.includes(msisdn)) ?? [msisdn];
  }

  add(owner: string, number: string): void {
    this.#replace(owner, [...new Set([...this.linesOf(owner), number])]);
  }

  remove(owner: string, number: string): void {
    this.#replace(
      owner,
      this.linesOf(owner).filter((line) => line !== number),
    );
  }

  #replace(owner: string, numbers: readonly string[]): void {
    this.#families = [...this.#families.filter((family) => !family.includes(owner)), numbers];
  }
}
