import type { HostAccount } from './host';

/** Installs a fake mini-game host. Runs on the page, so it can't use anything from outside the function. */
export function installMiniGameHost({ userName, password }: HostAccount): void {
  window.asked = [];
  window.secrets = [password];

  const post = async (service: string, fields: Record<string, string>): Promise<any> =>
    (await fetch(service, { method: 'POST', body: new URLSearchParams(fields) })).json();

  let isSubscribed = false;
  const device = {
    platform: 'android',
    model: 'Plum One',
    brand: 'Plum',
    system: 'Android 15',
    screenWidth: 375,
    screenHeight: 667,
    safeArea: { top: 20 },
    memberButton: { bottom: 58 },
  };
  const host: typeof globalThis.WxSDK = {
    init(_appId, appKey, _unused, _gameId, _siteId, callback) {
      window.secrets.push(appKey);
      callback({ code: 1 });
    },
    async login(callback) {
      const account = { userName, password, userType: '1' };
      await post('/bridge/user/register.do', account);
      const { openId, token } = await post('/bridge/user/login.do', account);
      window.secrets.push(token);
      callback(JSON.stringify({ result: 0, openId, wxOpenId: `wx-${openId}`, token }));
    },
    pay: (_order, callback) => callback({ code: 1 }),
    submit: () => {},
    setClipboardData: (text) => void navigator.clipboard?.writeText(text),
    enterInvite: (card, callback) => callback({ inviteType: JSON.parse(card).inviteType }),
    acceptInvite: (_params, callback) => callback({}),
    sendCode: (_phone, _openId, callback) => callback({}),
    checkCode: (_phone, code, _openId, callback) => callback({ res: { code: code === '1234' ? 2000 : 4000 } }),
    checkBind: (_openId, callback) => callback({ res: { data: { isBind: false } } }),
    getSetting: (callback) => callback({ code: isSubscribed ? 1 : 0 }),
    sendSubscribe(callback) {
      isSubscribed = true;
      callback({ code: 1 });
    },
    watchAD: (callback) => callback({ isAdReady: 1, success: 1 }),
    getSystemInfo: () => device,
    loadFont(name, _address, callback) {
      callback({ code: 1, family: name });
      return name;
    },
    hideWxLoading: () => {},
    onError: () => {},
    onMemoryWarning: () => {},
    keepScreenOn: () => {},
    getMenuButton: () => ({ top: 26, right: 368 }),
    collectGarbage: () => {},
  };
  window.WxSDK = new Proxy(host, {
    get(target, name: keyof typeof host) {
      return (...given: never[]) => {
        const kind = name === 'submit' ? ` ${given[0]}` : '';
        window.asked.push(name + kind);
        return (target[name] as (...given: never[]) => unknown)(...given);
      };
    },
  });
}
