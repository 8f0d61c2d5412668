/*
 * Serves both directions of a trade: the second argument decides whether the player gives the word
 * or asks for it. `begin` sets the texts, requests the friends' data and arranges for the dialog
 * to close when word collection ends. `show` turns each friend in the record into a row with a
 * single button. When asking, the repeated redraw keeps the waiting times and the gray buttons in
 * step with the server time.
 */
import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { clock } from '#engine/Clock';
import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { Second } from '#framework/constants';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import type { RowButton } from '#kit/cell/PersonRow';
import { UIHelper } from '#kit/UIHelper';
import { confirmAction } from '#kit/view/ask';
import { closeAt } from '#kit/view/closeAt';
import { submit } from '#kit/view/tap';
import { ScrollsWordDialogUI } from '#ui/spring/ScrollsWordDialog';
import { SpringProxy, type SpringRecord } from '../SpringProxy';
import { wordCollectionEnd } from './scrollTimes';
import { giveWord } from './wordTradeRows';

/** Lists the player's friends, to give one of them a word for the festival scrolls, or to ask for one. */
export class ScrollsWordDialog extends view(ScrollsWordDialogUI, 0, ActivityRecordPage)<
  readonly [word: number, gives: boolean]
> {
  protected readonly records = SpringProxy.re.records;

  protected override begin(record: SpringRecord): void {
    const { boxAsk, boxNone, btnAsk, imgWord, lbHint, lbWord } = this.ui;
    const [itemId, gives] = this.args;
    const { activityId } = record.activity;
    const word = new ItemVO(itemId);
    imgWord.skin = word.getItemIcon();
    lbWord.text = `${gives ? Language.w243 : Language.w238}「${word.itemName}」`;
    lbHint.text = gives ? Language.w250 : Language.springStreet;
    boxNone.text = Language.w75;
    boxAsk.visible = !gives;
    // Sends the request without a friend's id, unlike the buttons in the rows, which name one
    // friend. With an empty friend list, a tip is shown and nothing is sent.
    btnAsk.clickHandler = () => {
      if (record.friendInfos.size === 0) UIHelper.showTips(Language.w256);
      else void submit(btnAsk, () => SpringProxy.re.sendSpringFestivalScrollsItemAsk(activityId, itemId));
    };
    // The reply isn't awaited here. `show` draws the friends that the record holds at that moment.
    void SpringProxy.re.sendSpringFestivalScrollsItemFriendInfo(activityId);
    closeAt(this, wordCollectionEnd(record));
    // Refresh the list every second: it shows how long the player must wait before asking each friend again.
    if (!gives) clock.real.loop(Second, this, this.updateUI);
  }

  protected override show(record: SpringRecord): void {
    const [itemId, gives] = this.args;
    const own = ItemUtils.getResItemNum(itemId);
    this.ui.list.array = record.friendInfos.all.map(
      ({ playerId, playerName: name, playerPersonality: personality, count }) => {
        // Giving has no cooldown. The 0 also leaves the state text of the row empty.
        const left = gives ? 0 : this.askCooldown(record, playerId);
        const button = gives
          ? this.createGiveButton(record, playerId, name)
          : this.createAskButton(record, playerId, left > 0);
        // When giving, each row shows the same number, the player's own copies. When asking, the
        // number is the `count` of that friend.
        const title = StringUtil.format(gives ? Language.springOwned : Language.springSpare, gives ? own : count);
        return {
          playerId,
          name,
          personality,
          title,
          state: left > 0 ? TimerUtils.leftTime(left) : '',
          buttons: [button],
        };
      },
    );
  }

  /** Milliseconds until the friend can be asked for this word again. */
  private askCooldown({ asked, config }: SpringRecord, friend: number): number {
    // A friend without an entry in `asked` gets an empty list, and so no ask time.
    const times = asked.get(friend)?.askTimeInfos ?? [];
    // Times are stored per friend and per word, so asking for one word doesn't block asking the
    // same friend for another.
    const last = longToNumber(times.find(({ itemId }) => itemId === this.args[0])?.lastAskTime);
    // `askCDTime` is in seconds and the other times are in milliseconds, hence the factor. With a
    // cooldown of 60 and a request 20 seconds ago, 40 seconds remain. After the cooldown the
    // difference is negative and becomes 0, which callers take as "can ask now".
    return Math.max(0, last + (config.at(-1)?.askCDTime ?? 0) * Second - TimerUtils.serverTime);
  }

  /**
   * Creates the button that gives the word to a friend. The question names both the word and the
   * friend, and is prepared before the tap.
   */
  private createGiveButton(record: SpringRecord, friend: number, name: string): RowButton {
    const [itemId] = this.args;
    const question = StringUtil.format(Language.w251, ItemUtils.getItemName(itemId), name);
    const tap: RowButton['tap'] = async (button) => {
      // Nothing is given unless the player confirms. Awaiting `giveWord` makes the tap's promise
      // last until the transfer has finished.
      if (await confirmAction(question)) await giveWord(button, record, friend, itemId);
    };
    return { label: Language.w237, tap };
  }

  /**
   * Creates the button that asks a friend for the word. It is gray during the cooldown, but can still be tapped: the
   * server's refusal then explains the reason.
   */
  private createAskButton({ activity }: SpringRecord, friend: number, gray: boolean): RowButton {
    const { activityId } = activity;
    const send = () => SpringProxy.re.sendSpringFestivalScrollsItemAsk(activityId, this.args[0], friend);
    return { label: gray ? Language.w244 : Language.w238, gray, tap: (button) => void submit(button, send) };
  }
}
