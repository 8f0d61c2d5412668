import { constantRef, interactionRef } from '#data/ref/tables/tables';
import { CmdCode } from '#protocol/codes';
import { HOUR } from '../Clock';
import { type Handlers, Refusal } from '../handlers';
import { goodsOf, take } from '../kit/goods';
import { anyone, cardOf, isNameTaken, NEIGHBOURS, neighboursOf } from '../kit/people';
import { remember } from '../kit/remember';
import { tableOf } from '../kit/tables';
import type { World } from '../world';

const constants = tableOf(constantRef);
const interactions = tableOf(interactionRef).map(({ refId }) => refId);

const person = remember('person', () => ({ declaration: constants.get('DEFAULT_AUTOGRAPH')!.value, renames: 0 }));

const FREE_RENAMES = 1;
const RENAMES = '10000000';
const MAX_NAME = 14;
const MAX_DECLARATION = 60;
const VISITORS = 5;
const GUILDS = ['百花会', '长乐坊', '云锦社'];
/** The client's tab for what neighbours did; the other one is for soulmates. */
const FROM_NEIGHBOURS = 2;

export const handlers: Handlers = {
  [CmdCode.OtherPlayerDesc]: ({ world }, { playerId }) => ({ info: cardOf(anyone(world, playerId)) }),
  [CmdCode.RemoteOtherPlayerDesc]: ({ world }, { playerId }) => ({ info: cardOf(anyone(world, playerId)) }),
  [CmdCode.PlayerGetAttrs]: (player) => ({
    attr: [{ key: RENAMES, type: 'int64', int64Value: person(player).renames }],
  }),
  [CmdCode.PlayerRename]: (player, { newNickname }) => {
    const name = newNickname.trim();
    const own = person(player);
    if (!name || name.length > MAX_NAME || /[\p{C}<>]/u.test(name)) throw new Refusal('这个名字不能用');
    if (isNameTaken(player.world, name)) throw new Refusal('这个名字已经有人用了');
    if (own.renames >= FREE_RENAMES) take(player, goodsOf(constants.get('PLAYER_RENAME_COST')!.value));
    own.renames++;
    player.record.nickname = name;
    return {};
  },
  [CmdCode.PlayerModifyDeclaration]: (player, { newDeclaration }) => {
    if (newDeclaration.length > MAX_DECLARATION) throw new Refusal('签名太长了');
    person(player).declaration = newDeclaration;
    player.tell(CmdCode.PlayerBc, { attr: [{ key: 'declaration', type: 'string', stringValue: newDeclaration }] });
    return {};
  },
  // Neighbours drop by every few hours: one brings flowers, the next ones greet her.
  [CmdCode.PrankQuery]: (player, { type }) => ({
    history: neighboursOf(player)
      .filter((_, place) => type === FROM_NEIGHBOURS && place % (NEIGHBOURS / VISITORS) === 0)
      .map((neighbour, index) => ({
        baseInfo: cardOf(neighbour),
        guildName: GUILDS[index % GUILDS.length],
        refId: [0, ...interactions][index % (interactions.length + 1)],
        time: player.world.clock.now() - (index * 5 + 1) * HOUR,
      })),
  }),
};

export function start(world: World): void {
  world.events.on('profile', (player, record) => {
    record.declaration = person(player).declaration;
  });
}
