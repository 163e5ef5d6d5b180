import type { ApiClient, Query } from '../../backend/ApiClient';
import { ANSWER_PATIENCE_MS } from '../../backend/missingAnswer';
import { fieldsOf, textOf } from '../../core/values/fieldReaders';
import type { AppInfoService } from '../../platform/AppInfoService';

/**
 * The requests by which a customer proves that a number is his or her own. Codes and links are good once: whoever tries
 * again after a lost answer gets that answer, and no other code. So nobody waits long for one.
 */
export class LoginApi {
  constructor(
    private readonly api: ApiClient,
    private readonly appInfo: AppInfoService,
  ) {}

  /** `waits` is how many pauses this number has already had to make between two codes. */
  async generateOtp(msisdn: string, waits: number): Promise<string> {
    const body = { msisdn, ...(await this.#device()), disableCount: waits, useLinkSystem: 'yes' };
    return textOf(fieldsOf(await this.#postOnce('/common/otp/generate', body)).message) ?? '';
  }

  /** `callId` is for the code that a link stands for. */
  async validateOtp(msisdn: string, code: string, callId?: string): Promise<void> {
    const body = { msisdn, token: code, ...(await this.#device()) };
    await this.#postOnce('/common/otp/validate', body, { callId });
  }

  /** For the link in the text message: the number that it was sent to, and a code to go with it. */
  async resolveLoginToken(token: string, callId: string): Promise<{ msisdn: string; code: string }> {
    const { deviceId } = await this.#device();
    const proof = { token, deviceId };
    const answer = fieldsOf(await this.#postOnce('/common/otp/resolve', proof, { query: proof, callId }));
    const [msisdn, code] = [textOf(answer.msisdn), textOf(answer.token)];
    if (!msisdn || !code) throw new TypeError('The answer names no number, or no code for it');
    return { msisdn, code };
  }

  async testSuiteAuth(testNumber: string): Promise<{ msisdn: string; customerClass: string }> {
    const body = { code: testNumber, ...(await this.#device()) };
    const answer = fieldsOf(await this.api.postJson('/common/access/test-suite-auth', body));
    return { msisdn: textOf(answer.msisdn) ?? '', customerClass: textOf(answer.classType) ?? '' };
  }

  /** How many milliseconds a code is good for; nothing when the answer doesn't say. */
  async fetchOtpExpiration(): Promise<number | undefined> {
    const answer = await this.api.getJson('/common/configs/otp-expiration');
    const { expiration, value, message } = fieldsOf(answer);
    return [answer, expiration, value, message].map(Number).find((time) => time > 0);
  }

  #postOnce(path: string, body: object, { query, callId }: { query?: Query; callId?: string } = {}) {
    const onlyOnce = callId ? { id: callId } : true;
    return this.api.postJson(path, body, { query, onlyOnce, timeoutMs: ANSWER_PATIENCE_MS });
  }

  async #device(): Promise<{ deviceId: string; deviceType: string }> {
    const { uuid, platform } = await this.appInfo.loadAppInfo();
    return { deviceId: uuid, deviceType: platform };
  }
}
