import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { MessageBody } from '#protocol/message';
import { type CmdAttributeVO, CmdPlayerPersonality, CmdPlayerPersonalityType, CmdPlayerVO } from '#protocol/net';
import { dataHooks } from '../hooks';
import { getConstantRefValue } from '../ref/constants';
import { InteractionOptionRefMgr, type PlayerLevelRef, PlayerLevelRefMgr } from '../ref/tables/PlayerRefs';
import { attributeValue } from './attributes';

type Plain<T> = bigint extends T ? number : T;

class PlayerRecord {
  constructor(readonly vo = new CmdPlayerVO()) {}
}

/**
 * Creates a base class with a property for each of the given fields of `vo`, the player's record from the server.
 * 64-bit integers are returned as plain numbers.
 */
function recordWith<K extends keyof CmdPlayerVO>(...names: readonly K[]) {
  class Fields extends PlayerRecord {}
  for (const name of names) {
    Object.defineProperty(Fields.prototype, name, {
      get(this: Fields) {
        const value = this.vo[name];
        return typeof value === 'bigint' ? Number(value) : value;
      },
      set(this: Fields, value: CmdPlayerVO[K]) {
        this.vo[name] = value;
      },
    });
  }
  return Fields as unknown as new (
    record?: CmdPlayerVO,
  ) => PlayerRecord & { [N in K]: Plain<CmdPlayerVO[N]> };
}

const NEWCOMER_UNTIL = 6;

/** Field names that updates must not contain, because they would change the object's prototype. */
const UNSAFE_KEYS: readonly string[] = ['__proto__', 'constructor', 'prototype'];

const platformNotifier = (type: string) => (player: PlayerData, config: unknown) =>
  dataHooks.tellPlatform({ type, config, playerName: player.nickname });
const notifyLevelAchieved = platformNotifier('LEVEL_ACHIEVED');

/** Callbacks for changes that the server makes to the player's record, by field name. */
const ON_CHANGE: Readonly<Record<string, (player: PlayerData, value: any) => void>> = {
  nextRandomTime: (_, value) => dataHooks.randomEventTime(longToNumber(value)),
  managerLevel: () => EventCenter.event(NotifyName.FIGHT_ATTR_CHANGE),
  identityRefId: () => EventCenter.event(NotifyName.FIGHT_ATTR_CHANGE),
  cumulativeChargeVipExp: () => EventCenter.event(NotifyName.RECHARGE_CHANGE),
  vipLevel: platformNotifier('VIP_LEVEL'),
  level: (player, value) => {
    dataHooks.reportLevelUp();
    notifyLevelAchieved(player, value);
  },
};

/** Record of the logged-in player. Broadcasts of the server keep it current. */
export class PlayerData extends recordWith(
  'playerId',
  'nickname',
  'gender',
  'level',
  'vipLevel',
  'vipExp',
  'registerTime',
  'openServerTime',
  'identityRefId',
  'makeMoneySpeed',
  'declaration',
  'autoForward',
  'dailyReward',
  'managerLevel',
  'nextAddInjectionCountTime',
  'activityNoticeSwitch',
  'lastOfflineTime',
  'cumulativeChargeVipExp',
  'arenaMaxRank',
  'sweepTaskFlag',
  'guildId',
  'buildingTenCount',
  'nextFixedTime',
  'serverTimezone',
  'prank',
  'bindingGiftTakeReward',
) {
  /** Time offline before this login, in milliseconds; 0 for a new player. */
  readonly timeAway = this.lastOfflineTime > 0 ? TimerUtils.serverTime - this.lastOfflineTime : 0;

  update(attributes: readonly MessageBody<CmdAttributeVO>[]): void {
    for (const attribute of attributes) {
      const { key } = attribute;
      const value = attributeValue(attribute);
      if (!key || value === undefined || UNSAFE_KEYS.includes(key)) continue;
      // After a reconnect, the server repeats both levels. Don't report them to the platform as new ones.
      const isKnown = (key === 'level' || key === 'vipLevel') && Number(value) === this[key];
      Object.assign(this.vo, { [key]: value });
      if (!isKnown && Object.hasOwn(ON_CHANGE, key)) ON_CHANGE[key]!(this, value);
    }
  }

  get playerLevelRef(): PlayerLevelRef | null {
    return PlayerLevelRefMgr.it.getPlayerLevelRefById(this.level);
  }

  /** True at the highest level: the table then returns the same row for the next level. */
  get isOnLastLevel(): boolean {
    return this.playerLevelRef === PlayerLevelRefMgr.it.getPlayerLevelRefById(this.level + 1);
  }

  /** True below level 6. The main views then hide prices in real money and VIP offers. */
  get isNewcomer(): boolean {
    return this.level < NEWCOMER_UNTIL;
  }

  /** Real money that the player has paid today (not in total), in the local currency. */
  get cumulativeCharge(): number {
    return longToNumber(this.vo.cumulativeChargeDaily);
  }

  /** VIP experience that the player has gained from payments today. */
  get cumulativeChargeDaily(): number {
    return longToNumber(this.vo.cumulativeChargeDailyVipExp);
  }

  get guideId(): number {
    return this.vo.guideRefId;
  }

  get nextCanCreateGuildTime(): number {
    return longToNumber(this.vo.nextGuildApplyTime);
  }

  get isAuditServer(): boolean {
    return this.vo.auditServer;
  }

  // Public profile

  /** Signature in the player's public profile, or a default text if the player hasn't written one. */
  get autograph(): string {
    return this.declaration || getConstantRefValue('DEFAULT_AUTOGRAPH');
  }

  get personality(): readonly CmdPlayerPersonality[] {
    return [...this.vo.playerPersonality];
  }

  setPersonality({ type, refId }: MessageBody<CmdPlayerPersonality>): void {
    const list = this.vo.playerPersonality;
    const worn = list.find((entry) => entry.type === type);
    if (worn) worn.refId = refId ?? 0;
    else list.push(new CmdPlayerPersonality({ type, refId }));
  }

  get avatarId(): number {
    return wornPersonalityId(this.vo.playerPersonality, CmdPlayerPersonalityType.avatar);
  }

  get avatarFrameId(): number {
    return wornPersonalityId(this.vo.playerPersonality, CmdPlayerPersonalityType.avatarFrame);
  }

  get chatBubbleId(): number {
    return wornPersonalityId(this.vo.playerPersonality, CmdPlayerPersonalityType.chatBubble);
  }

  get titleId(): number {
    return wornPersonalityId(this.vo.playerPersonality, CmdPlayerPersonalityType.designation);
  }

  /** Number of times that the player can still play this prank today. */
  getPrankCount(interactionId: number): number {
    const row = InteractionOptionRefMgr.it.getInteractionRef(interactionId);
    const used = this.prank?.counts.find(({ refId }) => refId === interactionId)?.dailyCount ?? 0;
    return row ? row.dailyCount - used : 0;
  }
}

/** Id of the "personality" that a player wears: an avatar, frame, chat bubble or title, by `type`. 0 = none. */
export function wornPersonalityId(
  list: readonly MessageBody<CmdPlayerPersonality>[] | null | undefined,
  type: CmdPlayerPersonalityType,
): number {
  return list?.find((entry) => entry.type === type)?.refId ?? 0;
}
