import { Hour } from '#framework/constants';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdFriendInfoVO, CmdFriendReceiveFlowerBC, CmdFriendRecommendVO } from '#protocol/net';
import { FriendInfo, FriendListType } from './FriendInfo';
import { FriendProxy } from './FriendProxy';

/** The neighbours of the server that new players find, the richest first. */
const FIRST = 1_128_000;
const NAMES = ['沈知意', '林清欢', '苏明月', '顾婉儿', '陆若溪'];
const [ROSE, TULIP] = [200127, 200128];
const { Friend, Invite } = FriendListType;

const personOf = (i: number) => ({
  playerId: FIRST + i,
  nickname: NAMES[i],
  level: 30 - 2 * i,
  vipLevel: 8 - i,
  identityRefId: 6 - i,
  power: 258_000 / (i + 1),
  online: i % 2 === 0,
  offlineTime: TimerUtils.serverTime - (2 + i) * Hour,
  playerPersonality: [
    { type: 1, refId: 110001 + i },
    { type: 4, refId: i ? 0 : 130001 },
  ],
});

const friendOf = (i: number): FriendInfo =>
  FriendInfo.parse(
    new CmdFriendInfoVO({
      baseInfo: personOf(i),
      friendValue: 520 - 90 * i,
      canRewardGift: i === 1,
      canSendGift: i !== 2,
    } as never),
  );

function put(type: FriendListType, people: readonly FriendInfo[]): void {
  const list = FriendProxy.re.getList(type);
  list.splice(0, list.length, ...people);
}

const withFriends = (): void =>
  put(
    Friend,
    NAMES.map((_, i) => friendOf(i)),
  );

/** The latest two are new to her. */
function withFlowers(): void {
  withFriends();
  for (const [i, count] of [3, 1, 5].entries()) {
    const { playerId, nickname, playerPersonality } = personOf(i);
    const isFromHer = i !== 2;
    FriendProxy.re.getFriendFlowerVO().setCmdFriendReceiveFlowerBC(
      new CmdFriendReceiveFlowerBC({
        otherPlayerInfo: { playerId, nickname, playerPersonality },
        senderId: isFromHer ? playerId : 1,
        receiverId: isFromHer ? 1 : playerId,
        flowerRefId: i ? ROSE : TULIP,
        count,
        sendTime: TimerUtils.serverTime - i * Hour,
      } as never),
    );
  }
}

export const samples = {
  OtherPlayerDescDialog: () => [FIRST],
  'OtherPlayerDescDialog:friend': () => {
    withFriends();
    return [FIRST + 2];
  },
  OtherBattleTalentDialog: () => [FIRST],
  FriendMakeMoneyDialog: () => [FIRST],
  'FriendView:friends': withFriends,
  'FriendAddView:applications': () =>
    put(
      Invite,
      NAMES.map((_, i) => FriendInfo.parse(new CmdFriendRecommendVO({ baseInfo: personOf(i) } as never))),
    ),
  'FriendFlowerView:flowers': withFlowers,
};
