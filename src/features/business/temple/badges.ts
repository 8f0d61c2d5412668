import { ItemUtils } from '#data/item/ItemUtils';
import { CommonProxy } from '#data/player/CommonProxy';
import { GlobalData } from '#data/player/GlobalData';
import { badges } from '#data/redpoint/badges';
import { RPBaseCtrl } from '#data/redpoint/RPBaseCtrl';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { NotifyName } from '#framework/facade/NotifyName';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import { TempleProxy } from './TempleProxy';
import { type GodPack, type GodRef, TempleRefMgr } from './TempleRefMgr';
import { parseGodCost, TempleUtils } from './TempleUtils';

const { FiveGodsInfo, FiveGodsUnlock, FiveGodsLevelUp, FiveGodsStageUp, FiveGodsConditionUnlockBc } = CmdCode;

/** Upgrades of a god that are possible now: unlocking, the next level (`lv`) or the next stage. */
function godBadges(god: GodRef): Readonly<Record<'stage' | 'lv' | 'unlock', boolean>> {
  const { it } = TempleRefMgr;
  const info = TempleProxy.re.getInfo(god.refId);
  if (!info?.unlock) return { stage: false, lv: false, unlock: TempleUtils.canUnlock(god) };
  const { refId, level, stage } = info;
  const own = it.getStageRef(refId, stage);
  const canPay = (cost = ''): boolean => ItemUtils.isCostEnough(parseGodCost(cost));
  return {
    stage: stage < it.getMaxStage(refId) && canPay(own?.stageUpCost),
    lv: level < it.getMaxLv(refId) && level !== own?.levelMax && canPay(it.getLevelRef(refId, level)?.stageLevelCost),
    unlock: false,
  };
}

/** Badges of gods that can be unlocked or upgraded. */
export const RPTempleCtrl = badges({
  fnId: eOpenRefId.Temple,
  on: [FiveGodsInfo, FiveGodsUnlock, FiveGodsLevelUp, FiveGodsStageUp, FiveGodsConditionUnlockBc, NotifyName.TempleRP],
  // Upgrades may cost any item, so check after every change of the player's items.
  bag: true,
  lights: {
    '': () =>
      Object.fromEntries(
        TempleRefMgr.it
          .getRefs()
          .flatMap((god) => Object.entries(godBadges(god)).map(([what, isLit]) => [`${god.refId}.${what}`, isLit])),
      ),
  },
});

/** Whether the player can buy a pack that isn't bought yet. `openDay` counts the days since the server's opening. */
export const isGodPackOffered = (pack: GodPack): boolean =>
  pack.level <= GlobalData.player.level &&
  pack.openDay <= TimerUtils.distanceOpenServiceDay() &&
  (pack.preBuy === 0 || TempleProxy.re.hasBuy(pack.preBuy)) &&
  !TempleProxy.re.hasBuy(pack.refId);

/** Whether the player hasn't viewed the god pack yet today. The server stores the time of the last view. */
const isNewToday = ({ functionId }: GodPack): boolean => CommonProxy.re.getIsDayFirst(`GodBuy${functionId}`);

/** Badges of the god packs. Each appears once a day, until the player has viewed the pack. */
class GodPackBadges extends RPBaseCtrl {
  protected override readonly wakers = [
    CmdCode.FiveGodsDirectBuyInfo,
    CmdCode.FiveGodsDirectBuyPayBc,
    CmdCode.PlayerAppendInfoSave,
    CmdCode.HourRefreshBc,
    CmdCode.LevelUpBc,
    NotifyName.TempleRP,
  ];
  protected readonly packs = this.checker(eOpenRefId.Temple, () => {
    for (const pack of TempleRefMgr.it.getBuyRefs())
      this.toggle(isGodPackOffered(pack) && isNewToday(pack), RPPathMgr.prePath(pack.functionId));
  });
}

export const godPackBadge = new GodPackBadges();
