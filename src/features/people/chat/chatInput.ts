import type { Node } from '#engine/Node';
import type { Button } from '#engine/ui/Button';
import type { Label } from '#engine/ui/Label';
import type { TextInput } from '#engine/ui/TextInput';
import { Second } from '#framework/constants';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { weightOf } from '#framework/util/textLength';
import { submit } from '#kit/view/tap';
import { type ChatChannel, ChatType } from '#protocol/net';
import { ChatProxy } from './ChatProxy';
import { cutLine } from './ChatRules';
import type { ChatFaceSub } from './view/ChatFaceSub';

const PAUSE = 5 * Second;

interface Controls {
  readonly input: TextInput;
  readonly labInputNum: Label;
  readonly btnSend: Button;
  readonly btnFace: Node;
  readonly viewFace: ChatFaceSub;
}

interface Talk {
  /** How much a line may weigh. */
  readonly most: number;
  readonly channel: () => ChatChannel;
  /** Whom she talks to, where that is one person. */
  readonly target?: () => number;
  /** The contest whose room it is, on channels that have several. */
  readonly activityId?: string;
  /** What becomes of her words on the way, such as stammering. */
  readonly utter?: (text: string) => string;
  /** Why nothing can be said here now. */
  readonly closed?: () => string;
}

/**
 * A line to write in, with its counter, its faces and a button that sends, wherever there is a chat. Gives what shows
 * the line of the conversation that she has turned to: each keeps what she began to write in it.
 */
export function chatInput({ input, labInputNum, btnSend, btnFace, viewFace }: Controls, talk: Talk): () => void {
  const { most, activityId, channel, target, utter = (text) => text, closed = () => '' } = talk;
  let isResting = false;
  const begun = new Map<string, string>();
  const here = (): string => `${channel()}/${target?.()}`;
  const turn = (): void => {
    input.text = begun.get(here()) ?? '';
  };
  const count = (): void => {
    labInputNum.text = `${weightOf(input.text)}/${most}`;
  };
  input.maxChars = most;
  input.on('change', input, () => {
    begun.set(here(), input.text);
    count();
  });
  count();

  btnSend.clickHandler = async () => {
    const typed = input.text;
    const text = cutLine(utter(typed), most);
    let reason = text.trim() ? closed() || (isResting ? Language.p292 : '') : Language.l43;
    if (weightOf(typed) > most) reason = Language.p111 + most + Language.p112;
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
    input.timer(PAUSE, () => {
      isResting = false;
    });
    // She may write on already, or have turned to somebody else.
    if (begun.get(sentTo) === typed) begun.delete(sentTo);
    turn();
  };

  btnFace.on('click', viewFace, viewFace.toggle);
  viewFace.faceHandler = ({ faceinstead }) => {
    if (input.text.length + faceinstead.length < most) input.text += faceinstead;
  };
  return turn;
}
