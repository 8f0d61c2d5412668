import { Language } from '#framework/Language';
import { UIHelper } from '#kit/UIHelper';
import { InvestProxy } from '../InvestProxy';
import { InvestRefMgr } from '../InvestRefMgr';

/** Donates items to a stronghold (a building of the guild), and shows the gain in score and levels. */
export async function donateToStronghold(pointId: number, itemId: number, count: number): Promise<void> {
  const { getGuildPointLevelRef, getGuildPointRef, getItemDonateRef } = InvestRefMgr.it;
  const state = () => {
    const level = InvestProxy.re.getGuildPointVO(pointId)?.level ?? 0;
    const prosperity = getGuildPointLevelRef(pointId, level)?.prosperity ?? 0;
    return { level, prosperity };
  };
  const before = state();
  await InvestProxy.re.sendInvestDonate(pointId, itemId, count);
  const now = state();
  if (now.level !== before.level) {
    UIHelper.showTips(`${getGuildPointRef(pointId)?.name ?? ''}${Language.p445}+${now.level - before.level}`);
    UIHelper.showTips(`${Language.c79}+${now.prosperity - before.prosperity}`);
  }
  UIHelper.showTips(`${Language.c76}+${(getItemDonateRef(itemId)?.personalScore ?? 0) * count}`);
}
