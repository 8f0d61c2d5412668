import type { Node } from '#engine/Node';
import type { Button } from '#engine/ui/Button';
import type { Label } from '#engine/ui/Label';
import type { TextInput } from '#engine/ui/TextInput';
import { Second } from '#framework/constants';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { weightedLength } from '#framework/util/textLength';
import { submit } from '#kit/view/tap';
import { type ChatChannel, ChatType } from '#protocol/net';
import { ChatProxy } from './ChatProxy';
import { truncateMessage } from './ChatRules';
import type { ChatFaceSub } from './view/ChatFaceSub';

const SEND_COOLDOWN = 5 * Second;

interface Controls {
  readonly input: TextInput;
  readonly labInputNum: Label;
  readonly btnSend: Button;
  readonly btnFace: Node;
  readonly viewFace: ChatFaceSub;
}

interface ChatInputOptions {
  /** Maximum length of a message. A Latin letter counts as 1, a Chinese character as 2. */
  readonly most: number;
  readonly channel: () => ChatChannel;
  /** In private chats: id of the player who receives the messages. */
  readonly target?: () => number;
  /**
   * Id of the contest whose chat room receives the messages. Only needed for the contest channel, which has a room for
   * each contest.
   */
  readonly activityId?: string;
  /** Changes the text before it is sent, for example to make it stammer. */
  readonly utter?: (text: string) => string;
  /** Reason why the player can't send messages now; empty if allowed. */
  readonly closed?: () => string;
}

/** Sets up a chat's input. Call the returned function after each switch of channel or chat, to show its draft. */
export function bindChatInput(
  { input, labInputNum, btnSend, btnFace, viewFace }: Controls,
  talk: ChatInputOptions,
): () => void {
  const { most, activityId, channel, target, utter = (text) => text, closed = () => '' } = talk;
  let isResting = false;
  const begun = new Map<string, string>();
  const here = (): string => `${channel()}/${target?.()}`;
  const turn = (): void => {
    input.text = begun.get(here()) ?? '';
  };
  const count = (): void => {
    labInputNum.text = `${weightedLength(input.text)}/${most}`;
  };
  input.maxChars = most;
  input.on('change', input, () => {
    begun.set(here(), input.text);
    count();
  });
  count();

  btnSend.clickHandler = async () => {
    const typed = input.text;
    const text = truncateMessage(utter(typed), most);
    let reason = text.trim() ? closed() || (isResting ? Language.p292 : '') : Language.l43;
    if (weightedLength(typed) > most) reason = Language.p111 + most + Language.p112;
    if (reason) {
      gameHooks.showTips(reason);
      return;
    }
    viewFace.visible = false;
    const sentTo = here();
    const isSaid = await submit(btnSend, () =>
      ChatProxy.re.sendSendChat(channel(), ChatType.NormalMsg, text, target?.() ?? -1, activityId),
    );
    if (!isSaid || input.destroyed) return;
    isResting = true;
    input.timer(SEND_COOLDOWN, () => {
      isResting = false;
    });
    // Only delete the draft if it is still the sent text: the player may have typed more while the message was being
    // sent.
    if (begun.get(sentTo) === typed) begun.delete(sentTo);
    turn();
  };

  btnFace.on('click', viewFace, viewFace.toggle);
  viewFace.faceHandler = ({ faceinstead }) => {
    if (input.text.length + faceinstead.length < most) input.text += faceinstead;
  };
  return turn;
}
