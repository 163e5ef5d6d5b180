/** Numbers in rows: of pictures, by picture, height, width and channel. */
export interface Tensor {
  shape: readonly number[];
  data: Float32Array;
}

export interface Step {
  operation: (step: Step) => void;
  inputs: readonly Tensor[];
  output: Tensor;
  /** The picture is continued with zeros beyond its edges. */
  isPadded: boolean;
  stride: number;
}

export const DEQUANTIZE = 6;

/** By the code that a model file gives them. */
export const OPERATIONS: Readonly<Record<number, (step: Step) => void>> = {
  0: add,
  2: concatenate,
  3: convolve,
  4: convolveEachChannel,
  17: takeLargestOfFour,
  19: cutNegatives,
  22: concatenate,
  34: addChannels,
};

function add({ inputs: [one, other], output }: Step): void {
  for (let index = 0; index < output.data.length; index++) {
    output.data[index] = one!.data[index]! + other!.data[index]!;
  }
}

/** Also for a tensor that only changes its shape: then there is one input. */
function concatenate({ inputs, output }: Step): void {
  let place = 0;
  for (const { data } of inputs) {
    output.data.set(data, place);
    place += data.length;
  }
}

function cutNegatives({ inputs: [input], output }: Step): void {
  for (let index = 0; index < output.data.length; index++) {
    output.data[index] = Math.max(0, input!.data[index]!);
  }
}

function addChannels({ inputs: [input], output }: Step): void {
  const [, , , narrow] = input!.shape as Picture;
  const [, , , wide] = output.shape as Picture;
  for (let from = 0, to = 0; from < input!.data.length; from += narrow, to += wide) {
    output.data.set(input!.data.subarray(from, from + narrow), to);
  }
}

function takeLargestOfFour({ inputs: [input], output }: Step): void {
  const [, , rowLength, channels] = input!.shape as Picture;
  const [, height, width] = output.shape as Picture;
  const { data } = input!;
  const row = rowLength * channels;
  let to = 0;
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      for (let channel = 0; channel < channels; channel++) {
        const from = 2 * y * row + 2 * x * channels + channel;
        output.data[to++] = Math.max(
          data[from]!,
          data[from + channels]!,
          data[from + row]!,
          data[from + row + channels]!,
        );
      }
    }
  }
}

type Picture = [count: number, height: number, width: number, channels: number];

/** Each new channel is a weighted sum over a small square of all the old ones. */
function convolve(step: Step): void {
  const [, , , channels] = step.inputs[0]!.shape as Picture;
  const [, , , newChannels] = step.output.shape as Picture;
  const input = step.inputs[0]!.data;
  const weights = step.inputs[1]!.data;
  const sums = step.output.data;
  const [, side] = step.inputs[1]!.shape as Picture;
  fillWithBias(step);
  eachNeighbour(step, (from, to, neighbour) => {
    for (let channel = 0; channel < newChannels; channel++) {
      const weight = (channel * side * side + neighbour) * channels;
      let sum = 0;
      for (let old = 0; old < channels; old++) sum += input[from + old]! * weights[weight + old]!;
      sums[to + channel]! += sum;
    }
  });
}

/** As above, but each channel looks only at itself. */
function convolveEachChannel(step: Step): void {
  const [, , , channels] = step.output.shape as Picture;
  const input = step.inputs[0]!.data;
  const weights = step.inputs[1]!.data;
  const sums = step.output.data;
  fillWithBias(step);
  eachNeighbour(step, (from, to, neighbour) => {
    const weight = neighbour * channels;
    for (let channel = 0; channel < channels; channel++) {
      sums[to + channel]! += input[from + channel]! * weights[weight + channel]!;
    }
  });
}

function fillWithBias({ inputs: [, , bias], output }: Step): void {
  for (let place = 0; place < output.data.length; place += bias!.data.length) {
    output.data.set(bias!.data, place);
  }
}

/** Tells for each new pixel which old ones lie in its square: where both begin, and which place of the square it is. */
function eachNeighbour(
  { inputs, output, isPadded, stride }: Step,
  visit: (from: number, to: number, neighbour: number) => void,
): void {
  const [, height, width, channels] = inputs[0]!.shape as Picture;
  const [, side] = inputs[1]!.shape as Picture;
  const [, newHeight, newWidth, newChannels] = output.shape as Picture;
  const edge = (newLength: number, length: number) =>
    isPadded ? Math.max(0, (newLength - 1) * stride + side - length) >> 1 : 0;
  const top = edge(newHeight, height);
  const left = edge(newWidth, width);
  let to = 0;
  for (let newY = 0; newY < newHeight; newY++) {
    for (let newX = 0; newX < newWidth; newX++, to += newChannels) {
      for (let down = 0; down < side; down++) {
        const y = newY * stride + down - top;
        if (y < 0 || y >= height) continue;
        for (let right = 0; right < side; right++) {
          const x = newX * stride + right - left;
          if (x < 0 || x >= width) continue;
          visit((y * width + x) * channels, to, down * side + right);
        }
      }
    }
  }
}
