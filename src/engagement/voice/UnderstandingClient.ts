import { ApiClient } from '../../backend/ApiClient';
import type { Container } from '../../core/Container';
import { SettingsStore } from '../../core/SettingsStore';
import { StoreData } from '../../core/StoreData';
import { type IntentAnswer, readIntentAnswer } from './IntentAnswer';

/** Finds out what somebody wants. It remembers a request that lacks a detail until the next one. */
export class UnderstandingClient {
  #sessionId: string | undefined;

  static make(it: Container): UnderstandingClient {
    return new UnderstandingClient(it.get(ApiClient), it.get(SettingsStore), it.get(StoreData));
  }

  constructor(
    private readonly api: ApiClient,
    private readonly settings: SettingsStore,
    storeData: StoreData,
  ) {
    storeData.onLineEnd(() => {
      this.#sessionId = undefined;
    });
  }

  async askUnderstandingService(text: string): Promise<IntentAnswer> {
    const answer = readIntentAnswer(
      await this.api.postJson(
        '/ai/guess',
        { text, language: this.settings.currentLanguage },
        { query: { sessionId: this.#sessionId } },
      ),
    );
    if (answer.slot) this.#sessionId = answer.sessionId;
    return answer;
  }
}
