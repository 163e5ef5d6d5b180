/** Lets the customer pick one of the phone's files, such as an "image/*"; nothing when none is wanted. */
export async function chooseFile(accept: string): Promise<File | undefined> {
  const input = document.createElement('input');
  input.type = 'file';
  input.accept = accept;
  input.hidden = true;
  // iPhones forget a field that is on no page while the customer still looks for the file, and nothing would come.
  document.body.append(input);
  const chosen = await new Promise<File | undefined>((resolve) => {
    input.addEventListener('change', () => resolve(input.files?.[0]));
    input.addEventListener('cancel', () => resolve(undefined));
    input.click();
  });
  input.remove();
  return chosen;
}
