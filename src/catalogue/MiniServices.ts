import { signal } from '@preact/signals';
import type { AppConfig } from '../core/AppConfig';
import type { Service } from './services/Service';

/** What the catalogue needs to know of a service that the mini-app platform delivers. */
export interface MiniService {
  code: string;
  name: string;
  /** Names a drawing of the platform. */
  icon?: string;
  /** The menus that show it, separated by ";". */
  tag?: string;
  weight: number;
}

const NOT_TOLD: readonly MiniService[] = [];

/** The platform's services. The list is empty until the device or the platform has told them. */
export class MiniServices {
  readonly list = signal(NOT_TOLD);

  constructor(
    private readonly config: AppConfig,
    /** Brings the list. Asks again each time while there is none; `app/` says how. */
    readonly load: () => Promise<unknown> = async () => {},
  ) {}

  /** Whether an empty list means that there are none. */
  get areTold(): boolean {
    return this.list.peek() !== NOT_TOLD;
  }

  /** Those of one menu, as entries of the catalogue, lightest first. */
  ofMenu(menu: string, list = this.list.value): readonly Service[] {
    return list
      .filter(({ tag }) => tag?.split(';').includes(menu))
      .sort((one, other) => one.weight - other.weight)
      .map((service) => ({ ...this.#toService(service), eventKey: eventKeyOf(service, menu) }));
  }

  /** All of them, for those who look for one. */
  get all(): readonly Service[] {
    return this.list.value.map((service) => this.#toService(service));
  }

  addressOf(code: string): string {
    return `/mini-services/${this.config.text('uid.id')}/${code}`;
  }

  #toService(service: MiniService): Service {
    const { code, name, icon, weight } = service;
    return {
      id: code,
      label: name,
      translationKey: `UID.${code}`,
      icon: icon ? `zui://${icon}` : 'mini-service',
      url: this.addressOf(code),
      opensOutdated: true,
      tags: [name],
      weight,
    };
  }
}

/** The operator's statistics know those of the side menu in capitals, all others in small letters. */
function eventKeyOf({ name }: MiniService, menu: string): string {
  const key = `${menu}_${name.replace(/\s/g, '')}`;
  return menu.startsWith('SIDE_MENU') ? key.toUpperCase() : key.toLowerCase();
}
