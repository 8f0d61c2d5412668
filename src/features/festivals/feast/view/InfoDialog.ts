import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { bindTabs } from '#kit/view/bindTabs';
import { InfoDialogUI } from '#ui/feast/InfoDialog';
import { RPFeastCtrl } from '../badges';
import { FeastProxy } from '../FeastProxy';
import { sortNegotiations } from '../FeastRules';
import { confirmPurchase } from './confirmPurchase';
import { FeastPage } from './FeastPage';
import type { NegotiationEntry } from './item/InfoItem';

const KINDS = ['self', 'guild'] as const;

/** Negotiations with difficult guests, in two lists: the player's own, and those that the guild shares. */
export class InfoDialog extends view(InfoDialogUI, eOpenRefId.Feast, FeastPage) {
  private kind: (typeof KINDS)[number] = 'self';

  protected override begin(): void {
    const { btnAdd, tab } = this.ui;
    const { re } = FeastProxy;
    btnAdd.clickHandler = () =>
      confirmPurchase(
        btnAdd,
        re.getAidCountRef(re.getAidBuyCount() + 1),
        StringUtil.format(Language.w155, 1),
        re.sendReceptionBuyAidCount,
      );
    bindTabs(tab, KINDS, {
      label: (kind) => (kind === 'self' ? Language.w133 : Language.w134),
      badge: (kind) => RPFeastCtrl.path('event', 'info', kind),
      select: (kind) => {
        this.kind = kind;
        this.updateUI();
      },
    });
    void re.sendReceptionNegotiaveList();
  }

  protected override updateUI(): void {
    const { boxAid, lbAid, list } = this.ui;
    const { re } = FeastProxy;
    const { kind } = this;
    const talks = sortNegotiations(kind === 'self' ? re.getSelf() : re.getGuilds(), re.isTalkOpen);
    boxAid.visible = kind === 'guild';
    lbAid.text = `${re.getAidCount()}/${re.getConfigRef()?.dailyAidCount ?? 0}`;
    list.array = talks.map((vo): NegotiationEntry => ({ of: kind, vo }));
  }
}
