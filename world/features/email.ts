import { CmdCode } from '#protocol/codes';
import type { Body } from '#protocol/message';
import type { CmdEmailVO } from '#protocol/net';
import { DAY } from '../Clock';
import { type Handlers, Refusal } from '../handlers';
import { goodsOf, grant, joined } from '../kit/goods';
import { remember } from '../kit/remember';
import type { Player } from '../Player';
import type { World } from '../world';

const LASTS = 30 * DAY;

enum State {
  Unread,
  Read,
  Received,
}

interface Letter {
  readonly emailId: number;
  readonly sendTime: number;
  readonly expireTime: number;
  readonly title: string;
  readonly content: string;
  /** Goods as the design tables write them. */
  readonly attachment: string;
  /** Of the template with greeting and signature. */
  readonly emailRefId: number;
  state: State;
}

interface Letterbox {
  last: number;
  letters: Letter[];
}

const box = remember<Letterbox>('email', () => ({ last: 0, letters: [] }));

function lettersOf(player: Player): Letter[] {
  const own = box(player);
  const now = player.world.clock.now();
  own.letters = own.letters.filter(({ expireTime }) => expireTime > now);
  return own.letters;
}

/** Puts a letter into the player's box. */
export function write(player: Player, emailRefId: number, title: string, content: string, attachment = ''): void {
  const sendTime = player.world.clock.now();
  const emailId = ++box(player).last;
  const letter = { emailId, sendTime, expireTime: sendTime + LASTS, title, content, attachment, emailRefId };
  box(player).letters.push({ ...letter, state: State.Unread });
  player.tell(CmdCode.EmailAddBc, { email: letter as Body<CmdEmailVO> });
}

const isOpen = ({ attachment, state }: Letter): boolean => attachment !== '' && state !== State.Received;

/** The letter that was named; without a name, all that fit. */
function pick(player: Player, emailId: number, fits: (letter: Letter) => boolean): Letter[] {
  const letters = lettersOf(player).filter((letter) => (!emailId || letter.emailId === emailId) && fits(letter));
  if (emailId && letters.length === 0) throw new Refusal('这封邮件已经处理过了');
  return letters;
}

export const handlers: Handlers = {
  [CmdCode.EmailList]: (player) => ({ email: lettersOf(player) }),
  [CmdCode.EmailRead]: (player, { emailId }) => {
    for (const letter of pick(player, emailId, ({ state }) => state === State.Unread)) letter.state = State.Read;
    return { emailId };
  },
  [CmdCode.EmailReceive]: (player, { emailId }) => {
    const letters = pick(player, emailId, (letter) => isOpen(letter) || (!emailId && letter.state === State.Unread));
    const goods = joined(letters.filter(isOpen).flatMap(({ attachment }) => goodsOf(attachment)));
    for (const letter of letters) letter.state = State.Received;
    return { receiveIds: letters.map((letter) => letter.emailId), reward: grant(player, goods) };
  },
  [CmdCode.EmailDelete]: (player, { emailId }) => {
    const gone = pick(player, emailId, (letter) => letter.state !== State.Unread && !isOpen(letter));
    box(player).letters = lettersOf(player).filter((letter) => !gone.includes(letter));
    return { deleteIds: gone.map((letter) => letter.emailId) };
  },
};

export function start(world: World): void {
  world.events.on('created', (player) => {
    write(
      player,
      1,
      '掌柜入门手札',
      '先盘下一间铺子，再雇上伙计，银票就会自己长脚跑来。<br/>每日别忘了看看任务簿，街坊们备了不少好东西。',
    );
    write(
      player,
      2,
      '隔壁茶楼的问候',
      '听说街角来了位新掌柜，我是隔壁茶楼的阿梨。<br/>铺子开张那天记得喊我，我带一壶好茶来！',
    );
    write(
      player,
      1,
      '花街开市贺礼',
      '欢迎来到花街！街坊们凑了份贺礼，愿你生意兴隆，日日见喜。',
      '1_100002_50,1_200301_1,1_200003_20',
    );
  });
  world.events.on('happened', (player, what) => {
    if (what !== 'grade') return;
    write(player, 3, '头衔晋升贺信', '恭喜掌柜更上一层楼！随信附上衙门的一点心意。', '1_100002_30,1_200304_1');
  });
}
