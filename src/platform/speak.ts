/** Says a text aloud, where the phone has a voice. */
export function speak(text: string, language: string): void {
  if (!('speechSynthesis' in globalThis)) return;
  const words = new SpeechSynthesisUtterance(text);
  words.lang = language;
  speechSynthesis.speak(words);
}

export function stopSpeaking(): void {
  globalThis.speechSynthesis?.cancel();
}
