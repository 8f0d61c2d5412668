import { beforeEach, expect, it } from 'vitest';
import { GlobalData } from '#data/player/GlobalData';
import { PlayerData } from '#data/player/PlayerData';
import { guildFeature } from '#features/guilds/guild/index';
import { AppFacade } from '#framework/facade/AppFacade';
import { BaseProxy } from '#framework/facade/BaseProxy';
import { resetSingleton } from '#framework/singleton';
import { CmdCode } from '#protocol/codes';
import { loginRequests } from './loginRequests';
import { registerFeature, registerPlaceholders } from './registry';

class ShopProxy extends BaseProxy {
  static override readonly NAME: string = 'ShopProxy';
}

beforeEach(() => resetSingleton(AppFacade));

it('keeps the order of all proxies when a feature registers its proxy', () => {
  registerPlaceholders();
  const names = AppFacade.it.allProxies.map((proxy) => proxy.proxyName);
  registerFeature({ proxies: [ShopProxy] });
  expect(AppFacade.it.allProxies.map((proxy) => proxy.proxyName)).toEqual(names);
  expect([names.indexOf('ItemProxy'), ShopProxy.re.constructor]).toEqual([3, ShopProxy]);
  class Stranger extends BaseProxy {
    static override readonly NAME: string = 'Stranger';
  }
  expect(() => registerFeature({ proxies: [Stranger] })).toThrow('Stranger is missing in src/boot/proxyNames.ts');
});

it('requests guild data after the login only for guild members', () => {
  const asked = (): string[] =>
    loginRequests([guildFeature]).flatMap(({ name, when }) => ((when?.() ?? true) ? [name] : []));
  expect(asked()).not.toContain(String(CmdCode.GuildInfo));
  GlobalData.player = new PlayerData({ guildId: 7 } as ConstructorParameters<typeof PlayerData>[0]);
  expect(asked()).toEqual(expect.arrayContaining([CmdCode.GuildInfo, CmdCode.GuildSkillList].map(String)));
  GlobalData.dispose();
});
