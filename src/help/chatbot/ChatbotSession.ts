import { ApiClient } from '../../backend/ApiClient';
import type { Container } from '../../core/Container';
import { StoreData } from '../../core/StoreData';
import { AppInfoService } from '../../platform/AppInfoService';

/** The customer's talk with the assistant, which goes on until the app is closed or somebody else signs in. */
export class ChatbotSession {
  #id: string | undefined;

  static make(it: Container): ChatbotSession {
    return new ChatbotSession(it.get(ApiClient), it.get(AppInfoService), it.get(StoreData));
  }

  constructor(
    private readonly api: ApiClient,
    private readonly appInfo: AppInfoService,
    private readonly storeData: StoreData,
  ) {
    storeData.onLineEnd(() => {
      this.#id = undefined;
    });
  }

  fetchBotMessages(): Promise<unknown> {
    return this.api.getJson('bot/messages');
  }

  async sendTextToBot(text: string): Promise<unknown> {
    const { uuid } = await this.appInfo.loadAppInfo();
    this.#id ??= `${uuid}-${Date.now() % 1000}`;
    const msisdn = this.storeData.ownNumber;
    return this.api.postJson('bot/text-to-bot', { session: this.#id, text, msisdn });
  }
}
