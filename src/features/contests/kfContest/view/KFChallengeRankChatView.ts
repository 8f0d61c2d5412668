/*
 * Shows the messages of one contest and lets the player write new ones. Opening the view binds it
 * to the activity and the input to the contest channel. After that, a chat broadcast for the same
 * activity redraws the list from the stored messages.
 */
import { getConstantRefNumber } from '#data/ref/constants';
import { bindActivity } from '#features/activities/activity/view/bindActivity';
import { bindChatInput } from '#features/people/chat/bindChatInput';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { ChatChannel } from '#protocol/net';
import { KFChallengeRankChatViewUI } from '#ui/kfContest/KFChallengeRankChatView';
import { getChatMsg } from '../chats';

/** Chat of a contest, shared by the players of all its servers. */
export class KFChallengeRankChatView extends view(KFChallengeRankChatViewUI, eOpenRefId.kfChallengeRank)<
  readonly [activityId: string]
> {
  protected override listens(): EventHandlers {
    return {
      [CmdCode.ChatBc]: (said) => {
        // Messages of other contests arrive through the same event and are ignored here.
        if (said?.chat?.activityId === this.args[0]) this.showLines(false);
      },
    };
  }

  protected override onInitUI(): void {
    const [activityId] = this.args;
    // If the activity can't be bound, neither the list nor the input is set up.
    if (!bindActivity(this, activityId, Language.p510)) return;
    const most = getConstantRefNumber('CHAT_MSG_MAX_LEN');
    this.ui.content.init();
    bindChatInput(this.ui, { most, activityId, channel: () => ChatChannel.kuaFuRankActivity });
    this.showLines(true);
  }

  private showLines(jump: boolean): void {
    const { boxNone, content } = this.ui;
    content.setMessage(getChatMsg(this.args[0]), jump);
    // Has to follow `setMessage`, because `length` must already count the new messages.
    boxNone.visible = content.length === 0;
  }
}
