/*
 * Draws the waiting applications from the list that `FriendProxy` holds and sends the answers.
 * Single and collective answers both go through `answer`. An answer doesn't remove its row here;
 * the row goes when the owner calls `refresh` after the stored list has changed.
 */
import type { Node } from '#engine/Node';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { submitThenPause } from '#kit/view/tap';
import { FriendApplyBoxUI } from '#ui/friend/FriendApplyBox';
import { FriendProxy } from '../FriendProxy';
import { eFriendAnswer, FriendListType } from '../FriendRules';
import { checkFriendSlotsLeft, friendRow } from './friendRow';

const { accept, refuse, acceptAll, refuseAll } = eFriendAnswer;

/** Page with the friend applications that the player has received. */
export class FriendApplyBox extends FriendApplyBoxUI {
  private isKnown = false;

  constructor() {
    super();
    this.btnAllAccept.clickHandler = () => this.answerAll(this.btnAllAccept, acceptAll, Language.y208);
    this.btnAllRefuse.clickHandler = () => this.answerAll(this.btnAllRefuse, refuseAll, Language.y207);
  }

  open(): void {
    // Requested on the first opening only. The `refresh` below draws what is stored already,
    // without waiting for the response.
    if (!this.isKnown) void FriendProxy.re.requestFriendApplyList();
    this.isKnown = true;
    this.refresh();
  }

  refresh(): void {
    const waiting = FriendProxy.re.getList(FriendListType.Invite);
    this.list.array = waiting.map((info) => {
      const { yes, no } = Language.languageFriend;
      // Accepting takes up a friend slot, so its tap checks for one first and stops if there is
      // none. Refusing needs no such check.
      return friendRow(
        info,
        { label: yes, tap: (control) => checkFriendSlotsLeft() && this.answer(control, accept, info.playerId) },
        { label: no, tap: (control) => this.answer(control, refuse, info.playerId) },
      );
    });
  }

  /**
   * `playerId` is left out for the collective answers, where `type` alone says what to do.
   */
  private answer(control: Node, type: eFriendAnswer, playerId?: number): void {
    void submitThenPause(control, () => FriendProxy.re.requestFriendApplyOpera(type, playerId));
  }

  private answerAll(control: Node, type: eFriendAnswer, underWay: string): void {
    gameHooks.showTips(this.list.length > 0 ? underWay : Language.y209);
    this.answer(control, type);
  }
}
