import { CmdCode } from '#protocol/codes';
import { type Handlers, RESULT, Refusal } from '../handlers';
import { goodsOf, pay } from '../kit/goods';
import { people } from '../kit/people';
import { rowsOf } from '../kit/tables';
import type { Player } from '../Player';
import type { World } from '../world';

const constants = new Map(
  rowsOf({ name: 'ConstantRef', columns: { constantRefId: '', value: '' } }).map((row) => [
    row.constantRefId,
    row.value,
  ]),
);
const interactions = rowsOf({ name: 'InteractionRef', columns: { refId: 0 } }).map((row): number => row.refId);

interface Person {
  declaration: string;
  renames: number;
}

const person = (player: Player): Person =>
  player.state('person', () => ({ declaration: constants.get('DEFAULT_AUTOGRAPH'), renames: 0 }));

const FREE_RENAMES = 1;
const RENAMES = '10000000';
const MAX_NAME = 14;
const MAX_DECLARATION = 60;
const HOUR = 3_600_000;
const NEIGHBOURS = 5;
const NEIGHBOUR_HEADS = [110005, 110007, 110008];
/** The client's tab for what neighbours did; the other one is for soulmates. */
const FROM_NEIGHBOURS = 2;

export const handlers: Handlers = {
  [CmdCode.PlayerGetAttrs]: (player) => ({
    attr: [{ key: RENAMES, type: 'int64', int64Value: person(player).renames ?? 0 }],
  }),
  [CmdCode.PlayerRename]: (player, { newNickname }) => {
    const name = newNickname.trim();
    const own = person(player);
    if (!name || name.length > MAX_NAME || /[\p{C}<>]/u.test(name)) throw new Refusal('这个名字不能用');
    if ([...player.world.players.values()].some(({ record }) => record.nickname === name)) {
      throw new Refusal('这个名字已经有人用了');
    }
    const cost = own.renames < FREE_RENAMES ? [] : goodsOf(constants.get('PLAYER_RENAME_COST'));
    if (!pay(player, cost)) throw new Refusal('钻石不够', RESULT.notEnough);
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
  [CmdCode.PrankQuery]: ({ world }, { type }) => ({
    history: people.slice(0, type === FROM_NEIGHBOURS ? NEIGHBOURS : 0).map((one, index) => ({
      baseInfo: {
        playerId: one.playerId,
        nickname: one.nickname,
        playerPersonality: [
          { type: 1, refId: NEIGHBOUR_HEADS[index % NEIGHBOUR_HEADS.length] },
          { type: 2, refId: 120002 + index },
        ],
      },
      guildName: one.guild,
      refId: [0, ...interactions][index % (interactions.length + 1)],
      time: world.clock.now() - (index * 5 + 1) * HOUR,
    })),
  }),
};

export function start(world: World): void {
  world.events.on('profile', (player, record) => {
    record.declaration = person(player).declaration;
  });
}
