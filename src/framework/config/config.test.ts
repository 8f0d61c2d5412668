import { beforeEach, describe, expect, it } from 'vitest';
import { ProductCode } from '../constants';
import { resetSingleton } from '../singleton';
import { Global } from '../util/Global';
import { detectWebsiteType } from './deployments';
import { GameConfig } from './GameConfig';
import { LaunchConfig } from './LaunchConfig';
import { alwaysNewUrl, parseQuery, serialize } from './query';
import { WindowMgr } from './WindowMgr';

describe('launch parameters', () => {
  it('parses URL parameters without decoding their values', () => {
    const params = parseQuery('http://x/?a=1&b=x%20y&parse=2&__proto__=3&flag#c=4');
    expect({ ...params }).toEqual({ a: '1', b: 'x%20y', parse: '2', flag: undefined, ['__proto__']: '3' });
    expect(params.toString).toBeUndefined();
  });

  it.each([
    ['{"device_id":"d1","topHeight":"30"}', 'd1', '30', '0'],
    [encodeURIComponent('{"device_id":"d1","bottomHeight":"8"}'), 'd1', '0', '8'],
    ['{broken', expect.any(String), '45', '0'],
  ])('reads the device data from a URL parameter, or uses defaults: %s', (text, id, top, bottom) => {
    LaunchConfig.init(`?deviceParams=${text}`);
    expect(LaunchConfig.deviceInfo).toMatchObject({ device_id: id, topHeight: top, bottomHeight: bottom });
    expect(LaunchConfig.url.channelId).toBe('innerdev01');
  });

  it('encodes records as form data', () => {
    expect(serialize({ a: 1, b: 'x y', none: undefined, c: '1&d=2' })).toBe('a=1&b=x%20y&c=1%26d%3D2');
    expect([alwaysNewUrl('u?x=1'), alwaysNewUrl('u')].map((u) => u.replace(/\d+$/, ''))).toEqual([
      'u?x=1&dt=',
      'u?dt=',
    ]);
  });

  it('ignores URLs in the query string when selecting the deployment', () => {
    resetSingleton(WindowMgr);
    WindowMgr.ins().url = 'http://localhost/?back=https://test-kr.plum-street.example/';
    void WindowMgr.ins().urlParams;
    expect([GameConfig.websiteType, GameConfig.isWss]).toEqual(['internal', false]);
  });

  it('reads launch parameters without logging credentials', () => {
    resetSingleton(WindowMgr);
    const written: unknown[] = [];
    const { info } = console;
    console.info = (...values: unknown[]) => written.push(...values);
    WindowMgr.ins().url = 'https://test-tovik.plum-street.example/?pushToken=abc&local=1&isSimulator=1';
    expect(WindowMgr.ins().urlParams.pushToken).toBe('abc');
    console.info = info;
    expect(written.join()).not.toContain('abc');
    expect([GameConfig.websiteType, GameConfig.isWss, Global.isLocal, Global.isSimulator]).toEqual([
      'external_test_tovik',
      true,
      false,
      true,
    ]);
  });
});

it.each([
  ['http://localhost:8080/', 'internal'],
  ['file:///game', 'internal'],
  ['https://game.plum-street.example/', 'release'],
  ['https://test-cn.plum-street.example/x', 'external_test'],
  ['https://test-cn.plum-street.example/tovik/', 'external_test_tovik'],
])('selects the deployment for the page URL %s: %s', (address, type) => {
  expect(detectWebsiteType(address)).toBe(type);
});

describe('service URLs', () => {
  beforeEach(() => {
    GameConfig.urls = null;
    ProductCode.productCode = 'qv';
  });

  it('keeps the first configuration URL even if the deployment changes', () => {
    GameConfig.websiteType = 'external_test_kr';
    const { gameConfigUrl } = GameConfig.getGameUrl({ params: 'mine' });
    expect(gameConfigUrl).toMatch(/\/infocenter\/infocenter\/static3\/qv_kr_test\/upgrade\/json\/1\/mine\.json$/);
    GameConfig.websiteType = 'internal';
    expect(GameConfig.getHouTaiGameConfigUrl('1.2')).toBe(`${gameConfigUrl}?app_ver_name=V1.2`);
  });

  it.each(['../../other', 'a/b', 'a?b', ''])('ignores the invalid channel package name "%s"', (params) => {
    GameConfig.websiteType = 'release';
    expect(GameConfig.getGameUrl({ params }).gameConfigUrl).toMatch(/\/4\.17\.2\/outertest01\.json$/);
  });

  it('reads service URLs and flags from the edition configuration', () => {
    GameConfig.parseConfig({
      resourcesUpdateConfigV3: {
        gameConfig: {
          bridgeUrl: 'b',
          audit: true,
          gameAuditServerIds: '7,8',
          newHouTaiServiceUrl: 's',
          partitionUrl: '/%s/%s',
          partitionKey: 'k',
          isFlumeOpen: '0',
          channelJsonConfigs: { openRegister: 1, logoDict: '{broken' },
        },
      },
    });
    expect([GameConfig.wordCheckUrl, GameConfig.openRegister, GameConfig.logoDict]).toEqual([
      'b/prohibited_words/check.do',
      true,
      {},
    ]);
    expect([Global.isAudit, Global.isFlumeOpen]).toEqual([true, false]);
    expect(GameConfig.getParttitionUrl('t', 'me&you')).toBe(
      's/k/%s?account=t__me%26you&client_version=69107&server_id=7,8',
    );
  });
});
