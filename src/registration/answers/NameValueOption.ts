/** One entry of a list to choose from. */
export interface NameValueOption {
  /** What people read. */
  name: string;
  /** What the back end takes. */
  value: string;
}

/** Back ends write "MALE" and "Male" for the same thing. */
export function pickOption(options: readonly NameValueOption[], wanted: string): NameValueOption | undefined {
  const lower = wanted.toLowerCase();
  return options.find(({ value }) => value.toLowerCase() === lower);
}
