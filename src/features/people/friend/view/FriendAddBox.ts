/*
 * One list serves two modes, suggestions and search results, and `kind` decides which stored list
 * `refresh` reads. The requests only ask the server; the rows change when the owner of the page
 * calls `refresh` after a response. `open` asks for suggestions the first time and later redraws
 * the mode that was last in use.
 */
import { GlobalData } from '#data/player/GlobalData';
import type { Node } from '#engine/Node';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { submit } from '#kit/view/tap';
import { GameMgr } from '#platform/procedure/GameMgr';
import { FriendAddBoxUI } from '#ui/friend/FriendAddBox';
import type { FriendInfo } from '../FriendInfo';
import { FriendProxy } from '../FriendProxy';
import { FriendListType } from '../FriendRules';
import { checkFriendSlotsLeft, friendRow } from './friendRow';

/** Page with suggested players and search results, and buttons to send them friend applications. */
export class FriendAddBox extends FriendAddBoxUI {
  private kind: FriendListType.Recommend | FriendListType.Search = FriendListType.Recommend;
  private isKnown = false;

  constructor() {
    super();
    // Trimmed here, so input of only spaces counts as empty and leads to suggestions.
    this.btnSearch.clickHandler = () => this.search(this.textInput.text.trim());
    this.btnRefresh.clickHandler = () => this.suggest();
    this.btnCopy.on('click', this, () => GameMgr.it.copyText2Clipboard(this.lbID.text));
  }

  open(): void {
    this.lbID.text = GlobalData.player.playerId;
    if (this.isKnown) this.refresh();
    else this.suggest();
    this.isKnown = true;
  }

  refresh(): void {
    const { applied, add, friendSearchNotExist, nobodyNew } = Language.languageFriend;
    this.list.array = FriendProxy.re.getList(this.kind).map((info) => {
      // Search results can include friends. They get no button for an application.
      if (FriendProxy.re.getFriendInfo(info.playerId)) return friendRow(info);
      // A player who has an application already still gets the tap handler: `apply` then shows a
      // tip and sends nothing.
      const label = info.hadApplied ? applied : add;
      return friendRow(info, { label, gray: info.hadApplied, tap: (control) => this.apply(control, info) });
    });
    this.boxNone.text = this.kind === FriendListType.Search ? friendSearchNotExist : nobodyNew;
  }

  private suggest(): void {
    this.kind = FriendListType.Recommend;
    void submit(this.btnRefresh, () => FriendProxy.re.requestRecommendList());
  }

  /** Searches for players by name or id. Shows suggestions if the search text is empty. */
  private async search(text: string): Promise<void> {
    if (!text) {
      this.suggest();
      return;
    }
    // Set before the request, so that the `refresh` that follows the response reads the search
    // results and not the old suggestions.
    this.kind = FriendListType.Search;
    const found = await submit(this.btnSearch, () => FriendProxy.re.requestFriendFind(text));
    // `found` can be undefined, and then no tip appears. Only a response with an empty list counts
    // as "not found".
    if (found?.list.length === 0) gameHooks.showTips(Language.languageFriend.friendSearchNotExist);
  }

  private apply(control: Node, { hadApplied, playerId }: FriendInfo): void {
    if (!checkFriendSlotsLeft()) return;
    gameHooks.showTips(hadApplied ? Language.kk23 : Language.kk24);
    if (!hadApplied) void submit(control, () => FriendProxy.re.requestFriendApply(playerId));
  }
}
