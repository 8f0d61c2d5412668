import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import type { EventHandlers } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { CornucopiaRecordViewUI } from '#ui/cornucopia/CornucopiaRecordView';
import { CornucopiaProxy, type TreasurePot } from '../CornucopiaProxy';
import { PotType } from '../tables';
import type { PotEntry } from './item/CornucopiaRecordItem';

const SAVED_TAB = 0;

/** History of the treasure pot, newest entries first: one tab for added diamonds, one for those that were taken out. */
export class CornucopiaRecordView extends view(CornucopiaRecordViewUI, eOpenRefId.Cornucopia)<
  readonly [activityId: string, diamond: number, totalCount: number]
> {
  protected override listens(): EventHandlers {
    return { [DynamicActivityNames.ACTIVITY_KNOWN]: this.updateUI };
  }

  protected override onInitUI(): void {
    const { tab } = this.ui;
    tab.selectedIndex = SAVED_TAB;
    tab.selectHandler = () => this.updateUI();
    void CornucopiaProxy.re.sendTreasurePotHistory(this.args[0]);
  }

  protected override updateUI(): void {
    const { lbTotalDiamond, lbTxt, list, tab } = this.ui;
    const [activityId, diamond, totalCount] = this.args;
    const pot = CornucopiaProxy.re.records.get(activityId);
    const isSaved = tab.selectedIndex === SAVED_TAB;
    lbTxt.text = isSaved ? Language.zz31 : Language.zz13;
    lbTotalDiamond.text = `${isSaved ? totalCount : Math.max(0, totalCount - diamond)}`;
    list.array = pot ? (isSaved ? savesOf(pot) : takesOf(pot)).reverse().sort((a, b) => b.time - a.time) : [];
  }
}

const savesOf = ({ saves }: TreasurePot): PotEntry[] =>
  saves.map(({ addCount, costCount, time, type, vipExp }) => ({
    what:
      type === PotType.charged
        ? StringUtil.format(Language.potCharged, vipExp)
        : StringUtil.format(Language.potSpent, costCount),
    time: longToNumber(time),
    diamonds: addCount,
  }));

const takesOf = ({ takes }: TreasurePot): PotEntry[] =>
  takes.map(({ count, time }) => ({ what: Language.potTaken, time: longToNumber(time), diamonds: count }));
