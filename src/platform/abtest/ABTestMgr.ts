import { GlobalData } from '#data/player/GlobalData';
import { buildSettings } from '#framework/config/buildSettings';
import { GameConfig } from '#framework/config/GameConfig';
import { ProductCode } from '#framework/constants';
import { GameLog } from '#framework/log/loggers';
import { Http } from '#framework/net/Http';
import { LogEvent } from '../log/LogEvent';
import { AccountManager } from '../login/AccountManager';
import { md5 } from '../sdk/md5';

/** Running A/B test. The service sends more fields, which the client ignores. */
export interface ABTestConfig {
  readonly testId: number;
  readonly testCode: string;
}

/** Group to which the player belongs in one A/B test. */
export interface ABTestGroup {
  readonly testId: number;
  /** 0 = no group. */
  readonly group?: number;
  readonly sessionId?: string;
}

type Fields = Readonly<Record<string, string | number>>;

/** A/B tests: features can differ between groups of players, so that operators can compare them. */
export class ABTestMgr {
  /** Whether A/B tests are enabled. Builds without a key can't sign the requests. */
  static open = buildSettings.abTestKey !== '';
  static readonly firstRechargeTypeCode = 'firstRechargeType';

  static readonly testConfig = new Map<number, ABTestConfig>();
  static readonly testConfigCode = new Map<string, ABTestConfig>();
  static readonly groupConfig = new Map<number, ABTestGroup>();
  /** Whether the player logged in before the list of tests was loaded. */
  private static isWaiting = false;

  static async loadConfig(): Promise<void> {
    if (!ABTestMgr.open) return;
    const tests = await Http.post<readonly ABTestConfig[] | undefined>(GameConfig.abTestConfigUrl).catch(
      () => undefined,
    );
    for (const test of tests ?? []) {
      ABTestMgr.testConfig.set(test.testId, test);
      ABTestMgr.testConfigCode.set(test.testCode, test);
    }
    if (ABTestMgr.isWaiting) await ABTestMgr.userGroup();
  }

  /**
   * Requests the player's test groups after a login. If the list of tests isn't loaded yet, `loadConfig` repeats this
   * request later.
   */
  static async userGroup(): Promise<void> {
    if (!ABTestMgr.open) return;
    const { playerId, server, ...others } = playerFields();
    const testIds = [...ABTestMgr.testConfig.keys()].join(',');
    ABTestMgr.isWaiting = !testIds;
    if (!playerId || !server || !testIds) {
      GameLog.info(`ABTest playerId:${playerId}, serverId:${server}, testIds:${testIds}`);
      return;
    }
    const { product, deviceId, channel } = others;
    const reply = await post(GameConfig.abTestUserGroupUrl, { product, testIds, playerId, deviceId, server, channel });
    for (const entry of (reply?.data ?? []) as readonly ABTestGroup[]) {
      ABTestMgr.groupConfig.set(entry.testId, entry);
      GameLog.info(`player test group : ${entry.group}, testId : ${entry.testId}`);
    }
  }

  /** The player's group in an A/B test; 0 if the player has no group or the groups aren't loaded yet. */
  static getTestCodeValue(code: string): number {
    const test = ABTestMgr.testConfigCode.get(code);
    return (test && ABTestMgr.groupConfig.get(test.testId)?.group) || 0;
  }

  /** Reports to the A/B test service that the player has reached a step of a test. */
  static async userAction(testId: number, step: string | number): Promise<void> {
    const entry = ABTestMgr.groupConfig.get(testId);
    if (!ABTestMgr.open || !entry?.group) return;
    const { product, playerId, deviceId, server, channel } = playerFields();
    const reply = await post(GameConfig.abTestUserActionUrl, {
      product,
      testIds: testId,
      step,
      useType: GameConfig.gameConfig().userType ?? '',
      playerId,
      sessionId: entry.sessionId ?? '',
      deviceId,
      group: entry.group,
      server,
      channel,
      extra: '',
    });
    GameLog.info('ABTest action', reply?.code);
  }

  static genSign(fields: Fields): string {
    const names = Object.keys(fields).sort();
    return md5(names.map((name) => `${name}=${fields[name]}&`).join('') + buildSettings.abTestKey);
  }

  /** Called on logout: the next player has other groups. */
  static clear(): void {
    ABTestMgr.groupConfig.clear();
    ABTestMgr.isWaiting = false;
  }
}

function playerFields() {
  return {
    product: ProductCode.productCode,
    playerId: String(GlobalData.player.playerId),
    deviceId: LogEvent.getDeviceParams().deviceId ?? '',
    server: String(AccountManager.it.getLoginServer()?.id ?? ''),
    channel: GameConfig.channelPackage,
  };
}

const post = (url: string, fields: Fields): Promise<any> =>
  Http.post(url, { ...fields, sign: ABTestMgr.genSign(fields) }).catch(() => undefined);
