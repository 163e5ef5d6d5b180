/** A table of a FlatBuffers file, the format in which trained models are kept. Its fields are known by their number. */
export class FlatTable {
  constructor(
    private readonly file: DataView,
    private readonly start: number,
  ) {}

  static rootOf(file: ArrayBuffer): FlatTable {
    const view = new DataView(file);
    return new FlatTable(view, view.getInt32(0, true));
  }

  /** An absent field counts as zero. */
  integer(field: number): number {
    const place = this.#placeOf(field);
    return place && this.#read(place);
  }

  byte(field: number): number {
    const place = this.#placeOf(field);
    return place && this.file.getInt8(place);
  }

  table(field: number): FlatTable | undefined {
    const place = this.#placeOf(field);
    return place ? new FlatTable(this.file, this.#follow(place)) : undefined;
  }

  tables(field: number): FlatTable[] {
    return this.#itemsOf(field).map((place) => new FlatTable(this.file, this.#follow(place)));
  }

  integers(field: number): number[] {
    return this.#itemsOf(field).map((place) => this.#read(place));
  }

  /** The field holds bytes, which stand for numbers of 16 bits. */
  halfFloats(field: number): Float32Array {
    const place = this.#placeOf(field);
    if (!place) return new Float32Array();
    const list = this.#follow(place);
    return Float32Array.from({ length: this.#read(list) / 2 }, (_, index) =>
      halfFloat(this.file.getUint16(list + 4 + 2 * index, true)),
    );
  }

  /** 0 when the table has no such field. */
  #placeOf(field: number): number {
    const fields = this.start - this.#read(this.start);
    const entry = 4 + 2 * field;
    const isListed = entry < this.file.getUint16(fields, true);
    const distance = isListed ? this.file.getUint16(fields + entry, true) : 0;
    return distance && this.start + distance;
  }

  #itemsOf(field: number): number[] {
    const place = this.#placeOf(field);
    if (!place) return [];
    const list = this.#follow(place);
    return Array.from({ length: this.#read(list) }, (_, index) => list + 4 + 4 * index);
  }

  #follow(place: number): number {
    return place + this.#read(place);
  }

  #read(place: number): number {
    return this.file.getInt32(place, true);
  }
}

function halfFloat(bits: number): number {
  const exponent = (bits >> 10) & 31;
  const fraction = (bits & 1023) / 1024;
  const size = exponent ? (1 + fraction) * 2 ** (exponent - 15) : fraction * 2 ** -14;
  return bits >> 15 ? -size : size;
}
