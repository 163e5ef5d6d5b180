import { EventLog } from './EventLog';

/** Whom a message is for. */
export interface PushProfile {
  identifier: string | null;
  language: string;
  firstName: string;
  lastName: string;
  birthDate: string;
  offerName: string;
  offerType: string;
  customerClass: string;
  zmyGrade: string;
}

export type PushAttributes = Readonly<Record<string, string | number | boolean>>;

/** Stands in for the push service: it remembers what that service would be told. */
export class PushService {
  readonly log = new EventLog();
  profile: Partial<PushProfile> = {};

  trackEvent(name: string, attributes: PushAttributes): void {
    this.log.add(name, attributes);
  }

  updateProfile(changes: Partial<PushProfile>): void {
    this.profile = { ...this.profile, ...changes };
  }
}
