/*
 * Shows one of three records at a time: the two logs share `listItem`, while exchanges have
 * `listGiftItem`. The selected tab is kept in `tab`, so a flower broadcast redraws the record that
 * the player is looking at.
 */
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { bindTabs } from '#kit/view/bindTabs';
import { CmdCode } from '#protocol/codes';
import { FriendFlowerViewUI } from '#ui/friend/FriendFlowerView';
import { FriendProxy } from '../FriendProxy';

/**
 * The order must match the titles passed to `bindTabs`, because the index of a title is stored as
 * a `Tab`.
 */
enum Tab {
  given,
  received,
  exchanges,
}

/** Record of the flowers that the player has given and received. */
export class FriendFlowerView extends view(FriendFlowerViewUI) {
  private tab = Tab.given;

  protected override listens(): EventHandlers {
    return onAny([CmdCode.FriendReceiveFlowerBc], this.show);
  }

  protected override onInitUI(): void {
    bindTabs(this.ui.listTitle, [Language.xf78, Language.xf79, Language.xf80], {
      label: (title) => title,
      select: (_, tab) => {
        this.tab = tab;
        this.show();
      },
    });
  }

  private show(): void {
    const { listItem, listGiftItem, labDesc, imgNoneTips } = this.ui;
    const { tab } = this;
    const flowers = FriendProxy.re.getFriendFlowerVO();
    const isLog = tab !== Tab.exchanges;
    const logs = tab === Tab.given ? flowers.getFriendFlowerLogVOs() : flowers.getFriendGetFlowerLogs();
    const exchanges = flowers.getFriendFlowerInfoVOs();
    listItem.visible = isLog;
    labDesc.visible = isLog;
    listGiftItem.visible = !isLog;
    // Given and received flowers use the same rows, so each row is told its direction.
    if (isLog) listItem.array = logs.map((log) => ({ log, isGiven: tab === Tab.given }));
    else listGiftItem.array = exchanges;
    // Looks only at the record on display. With 3 gifts given and 0 exchanges, the note is hidden
    // on the first tab and visible on the last.
    imgNoneTips.visible = (isLog ? logs : exchanges).length === 0;
  }

  /** Marks all flowers in the record as viewed. */
  protected override onClose(): void {
    const flowers = FriendProxy.re.getFriendFlowerVO();
    for (const log of [...flowers.sendFlowerLogs(), ...flowers.getFlowerLogs()]) log.isNew = false;
  }
}
