import type { HostAccount } from './host';

/** Installs a fake native shell. Runs on the page, so it can't use anything from outside the function. */
export function installNativeShell({ os, userName, password }: HostAccount & { readonly os: string }): void {
  window.asked = [];
  window.secrets = [password];

  const post = async (service: string, fields: Record<string, string>): Promise<any> =>
    (await fetch(service, { method: 'POST', body: new URLSearchParams(fields) })).json();

  const answers: Record<string, (argument: any) => unknown> = {
    async login() {
      const account = { userName, password, userType: '1' };
      await post('/bridge/user/register.do', account);
      const { openId, token } = await post('/bridge/user/login.do', account);
      window.secrets.push(token);
      return { result: 0, openId, token, phoneType: 'stand-in', netType: 'wifi' };
    },
    sendMessageToPlatform: ({ type }) =>
      type === 'getDeviceInfoAgain' ? { result: '?model=Plum%20One&networkType=wifi' } : { code: 1 },
    watchAD: () => ({ isAdReady: 1, success: 1 }),
  };

  let count = 0;
  const note = (method: string, argument: string): any => {
    const record = argument ? JSON.parse(argument) : null;
    window.asked.push([method, record?.type ?? record?.callType].filter(Boolean).join(' '));
    return record;
  };
  window.nativeRuntime = {
    getOS: () => os,
    createBridge(className) {
      window.asked.push(className);
      return {
        call: (method, argument) => void note(method, argument),
        async callWithAnswer(answer, method, argument) {
          const record = note(method, argument);
          const reply = (await answers[method.replace(':', '')]?.(record)) ?? {};
          // Real shells reply with an object or with JSON text: alternate between both.
          answer(count++ % 2 ? reply : JSON.stringify(reply));
        },
      };
    },
    configuration: { maxTextureBytes: 0 },
    setExternalLink: (address) => void window.asked.push(`show ${address}`),
    closeExternalLink: () => void window.asked.push('hide'),
    onError: (handler) =>
      window.addEventListener('error', ({ message, filename, lineno, colno, error }) =>
        handler(message, filename, lineno, colno, error?.stack),
      ),
  };
}
