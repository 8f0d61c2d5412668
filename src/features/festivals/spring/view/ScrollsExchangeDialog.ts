/*
 * Offers three tabs, for giving words, asking for words and reading past trades. Choosing a tab or
 * a word stores the choice in `isOnRecords` or `word` and then calls `updateUI`, so that the lists
 * are drawn from these two fields and the record. The give and ask buttons pass the selected word
 * on to `ScrollsWordDialog`, which handles the choice of a friend.
 */
import { ItemUtils } from '#data/item/ItemUtils';
import { CommonProxy } from '#data/player/CommonProxy';
import { sortRows } from '#data/ref/rows';
import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import { bindTabs } from '#kit/view/bindTabs';
import { closeAt } from '#kit/view/closeAt';
import { pushView } from '#kit/view/tap';
import { ScrollsExchangeDialogUI } from '#ui/spring/ScrollsExchangeDialog';
import { SpringVisitKeys } from '../badges';
import { partBadgePath, scrollsFestivalPart } from '../festival';
import { SpringProxy, type SpringRecord } from '../SpringProxy';
import { canGiveWord } from '../SpringRules';
import { wordCollectionEnd } from './scrollTimes';
import { wordTradeRows } from './wordTradeRows';

/** Dialog in which friends give each other words for the festival scrolls, with a list of past trades. */
export class ScrollsExchangeDialog extends view(ScrollsExchangeDialogUI, 0, ActivityRecordPage) {
  protected readonly records = SpringProxy.re.records;
  /** Item id of the selected word; 0 for none. */
  private word = 0;
  /**
   * Whether the tab with past trades is selected. It limits the hint for an empty list to that
   * tab, and decides when new records count as seen.
   */
  private isOnRecords = false;

  protected override begin(record: SpringRecord): void {
    const { boxAsk, boxGive, btnAsk, btnGive, listRecord, listWord, tab } = this.ui;
    const scrolls = scrollsFestivalPart(record);
    const tabs = [
      { label: Language.w237, box: boxGive },
      { label: Language.w238, box: boxAsk },
      { label: Language.w239, box: listRecord },
    ];
    closeAt(this, wordCollectionEnd(record));
    CommonProxy.re.markDay(SpringVisitKeys.exchange);
    // The flag for new words is cleared on opening, whichever tab is selected. `isNewRecord` has
    // to wait until the records are shown.
    this.records.keep(record.activity.activityId, { isNewWord: false });
    // The word list belongs to both the give and the ask tab, so it isn't one of the boxes and is
    // switched separately. The selected word is kept when the tab changes.
    bindTabs(tab, tabs, {
      label: ({ label }) => label,
      badge: ({ box }) => (box === listRecord && scrolls ? partBadgePath(scrolls, 'exchange', 'record') : undefined),
      select: (chosen) => {
        for (const { box } of tabs) box.visible = box === chosen.box;
        this.isOnRecords = chosen.box === listRecord;
        listWord.visible = !this.isOnRecords;
        this.updateUI();
      },
    });
    btnAsk.clickHandler = () => {
      if (this.word) pushView(btnAsk, 'ScrollsWordDialog', [this.word, false]);
      else UIHelper.showTips(Language.w254);
    };
    // The copies are counted at the time of the tap, not when the dialog was drawn.
    btnGive.clickHandler = () => {
      if (!this.word) UIHelper.showTips(Language.w253);
      else if (canGiveWord(ItemUtils.getResItemNum(this.word)))
        pushView(btnGive, 'ScrollsWordDialog', [this.word, true]);
      else UIHelper.showTips(Language.w250);
    };
  }

  protected override show(record: SpringRecord): void {
    const { boxNone, btnGive, listRecord, listWord } = this.ui;
    const choose = (word: number): void => {
      this.word = word;
      this.updateUI();
    };
    // Each row gets the selected word of the whole dialog, so choosing a word in one scroll also
    // removes the mark from a word in another.
    listWord.array = sortRows(record.scrolls).map((scroll) => ({ scroll, chosen: this.word, choose }));
    listRecord.array = wordTradeRows(record);
    boxNone.visible = this.isOnRecords && listRecord.length === 0;
    // Same condition as in the tap handler in `begin`; change both together.
    btnGive.gray = !canGiveWord(ItemUtils.getResItemNum(this.word));
    // Testing `isNewRecord` first avoids storing the same flag again on each redraw.
    if (this.isOnRecords && record.isNewRecord) this.records.keep(record.activity.activityId, { isNewRecord: false });
  }
}
