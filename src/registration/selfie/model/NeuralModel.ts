import { FlatTable } from './FlatTable';
import { DEQUANTIZE, OPERATIONS, type Step, type Tensor } from './operations';

/**
 * Runs a small trained model in plain code. It knows only the operations that our one model is made of; the libraries
 * that know them all are twenty times as large to download.
 */
export class NeuralModel {
  readonly #tensors: Tensor[];
  readonly #steps: Step[] = [];
  readonly #input: Tensor;
  readonly #outputs: Tensor[];

  /** Takes a TensorFlow Lite file. The numbers are those of its fields. */
  constructor(file: ArrayBuffer) {
    const model = FlatTable.rootOf(file);
    const buffers = model.tables(4);
    const codes = model.tables(1).map((code) => Math.max(code.byte(0), code.integer(3)));
    const graph = model.tables(2)[0]!;
    const descriptions = graph.tables(0);
    this.#tensors = descriptions.map((tensor) => ({ shape: tensor.integers(0), data: new Float32Array() }));
    this.#input = this.#tensors[graph.integers(1)[0]!]!;
    this.#outputs = graph.integers(2).map((index) => this.#tensors[index]!);

    for (const operator of graph.tables(3)) {
      const code = codes[operator.integer(0)]!;
      const inputs = operator.integers(1);
      const output = this.#tensors[operator.integers(2)[0]!]!;
      if (code === DEQUANTIZE) {
        // What the model has learnt is stored in short numbers: they are made long once, not at each run.
        output.data = buffers[descriptions[inputs[0]!]!.integer(2)]!.halfFloats(0);
        continue;
      }
      const operation = OPERATIONS[code];
      if (!operation) throw new Error(`The model needs operation ${code}`);
      const settings = operator.table(4);
      output.data = new Float32Array(output.shape.reduce((size, length) => size * length, 1));
      this.#steps.push({
        operation,
        inputs: inputs.map((index) => this.#tensors[index]!),
        output,
        isPadded: settings?.byte(0) === 0,
        stride: settings?.integer(1) || 1,
      });
    }
  }

  /** Gives the model's answers, in its own order. */
  run(input: Float32Array): readonly Tensor[] {
    this.#input.data = input;
    for (const step of this.#steps) step.operation(step);
    return this.#outputs;
  }
}
