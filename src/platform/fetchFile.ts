/** Fails when there is no such file, also where a web page comes in its place, such as that of a Wi-Fi or of the app. */
export async function fetchFile(address: string): Promise<Response> {
  const answer = await fetch(address);
  const isPage = answer.headers.get('content-type')?.includes('text/html');
  if (!answer.ok || isPage) throw new Error(`${address} is missing`);
  return answer;
}
