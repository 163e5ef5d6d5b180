interface BrowserHints {
  getHighEntropyValues(names: string[]): Promise<{ platformVersion?: string; model?: string }>;
}

type Browser = Pick<Navigator, 'userAgent'> & { userAgentData?: BrowserHints };

interface Device {
  version: string;
  model: string;
  manufacturer: string;
}

/** What the browser tells of the phone: newer ones when asked, older ones in their own name. */
export async function readDevice({ userAgent, userAgentData }: Browser): Promise<Device> {
  const [, version = '', model = ''] =
    /Android ([\d.]+)(?:; ([^;)]+?))?(?: Build\/[^)]*)?[;)]/.exec(userAgent) ?? [];
  const hints = await userAgentData
    ?.getHighEntropyValues(['platformVersion', 'model'])
    .catch(() => undefined);
  return { version: hints?.platformVersion || version, model: hints?.model || model, manufacturer: '' };
}
