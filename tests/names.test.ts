import { afterAll, expect, it, vi } from 'vitest';
import type { Node } from '#engine/Node';
import { stage } from '#engine/Stage';
import { parseMarkup } from '#engine/text/markup';
import type { TextStyle } from '#engine/text/TextStyle';
import { HtmlBox } from '#engine/ui/HtmlBox';
import { TextInput } from '#engine/ui/TextInput';
import { eNews, escapePlayerText } from '#features/people/chat/ChatRules';
import { sendMail } from '#features/people/email/world/email';
import { eGameServerMsgRefId } from '#framework/enums/chat';
import { ViewMgr } from '#framework/view/ViewMgr';
import { sampleBots } from '#kit/sampleBots';
import { GameMgr } from '#platform/procedure/GameMgr';
import { ChatChannel } from '#protocol/net';
import { announce, createTemplateMessage, sendChat } from '#world/kit/chat';
import { sendPrivateChat } from '#world/kit/conversations';
import { addFriendApplication, blockPlayer } from '#world/kit/friends';
import { guildOf, guildsOnServer, membersOf } from '#world/kit/guilds';
import { botsOf } from '#world/kit/people';
import type { Player } from '#world/Player';
import { advanceToMondayNoon, runAllActivities, setRichStart } from '#world/testing/past';
import type { World } from '#world/world';
import { filesOfViews } from './driver/filesOfViews';
import { driver } from './driver/headless';
import { startTestGame } from './driver/play';

/** Features that show names of other players. New views in them are tested automatically. */
const FEATURES = /src\/features\/\w+\/(friend|chat|email|guild\w*|rank\w*)\//;
const SAMPLES = import.meta.glob<{ sampleViewArguments: object }>('../src/features/*/*/samples.ts');

/**
 * Names that are easily displayed wrong: four that look like a tag, a placeholder, an HTML entity or an emoji code, one
 * that could be cut within a character, and one of maximum length.
 */
const NAMES = ['a<b', '{a=b}', '&lt;', '#01#', '🌸', '百花深处的掌柜'];
/** Encloses a name in marks, which show whether the whole name is on the screen. */
const nameOf = (i: number): string => `‹${NAMES[i % NAMES.length]}›`;
const MARKED = /‹.*?›|[‹›]/gs;

function addNames(player: Player): void {
  player.record.nickname = nameOf(0);
  for (const [i, guild] of guildsOnServer(player).entries()) guild.name = nameOf(i);
  const [first, ...people] = botsOf(player).reverse();
  const guild = guildOf(player)!;
  const members = membersOf(player.world, guild);
  blockPlayer(player, first!);
  for (const i of NAMES.keys()) {
    const name = nameOf(i);
    guild.applicants.push(people[i]!.id);
    addFriendApplication(people[i]!, player);
    sendPrivateChat(people[i]!, player, '在吗');
    sendMail(player, 1, name, escapePlayerText(name));
    announce(player, eNews.guildFounded, [name, name]);
    sendChat(members[i]!, ChatChannel.Guild, createTemplateMessage(eGameServerMsgRefId.guildCreateRecruit, {}, name));
  }
}

afterAll(runAllActivities());
await startTestGame((world: World) => {
  advanceToMondayNoon(world);
  for (const [i, { record }] of [...world.players.values()].entries()) record.nickname = nameOf(i);
  sampleBots.names = sampleBots.names.map((_, i) => nameOf(i));
  setRichStart(world);
  world.events.on('created', addNames);
});

function textOf(node: Node): string {
  if (node instanceof HtmlBox) {
    return parseMarkup(node.html.source, {} as TextStyle)
      .map((part) => ('text' in part ? part.text : ''))
      .join('');
  }
  return 'text' in node ? String(node.text) : '';
}

const textsOn = (node: Node): string[] => (node.visible ? [textOf(node), ...node.children.flatMap(textsOn)] : []);
const namesOn = (node: Node): string[] => textsOn(node).flatMap((text) => text.match(MARKED) ?? []);

const isTappable = (node: Node): boolean =>
  !(node instanceof TextInput) && (('clickHandler' in node && node.clickHandler !== null) || node.hasListener('click'));

/**
 * Finds the tappable controls below a node, by path. The rows of a list have the same path, so only the first one is
 * included.
 */
function controlsOf(node: Node, path = ''): Map<string, Node> {
  const found = new Map<string, Node>();
  if (!node.visible) return found;
  const name = `${path}/${node.$varName ?? (node.name || node.constructor.name)}`;
  for (const child of node.children) {
    for (const [at, control] of controlsOf(child, name)) if (!found.has(at)) found.set(at, control);
  }
  return isTappable(node) ? found.set(name, node) : found;
}

async function tap(control: Node): Promise<void> {
  const { x, y } = control.localToGlobal({ x: control.width / 2, y: control.height / 2 });
  if (!control.contains(stage.nodeAt(x, y))) return;
  stage.pointer('down', x, y);
  stage.pointer('up', x, y);
  await ViewMgr.it.idle();
  // Leave the server time to respond.
  for (let i = 0; i < 4; i++) await driver.advance(20);
}

/** Closes all views except `view` and the main city. */
async function closeOthers(view: string): Promise<void> {
  const others = driver.views().filter((open) => open !== view && open !== 'MainCityView');
  for (const open of others.reverse()) await driver.closeView(open);
  // Taps are ignored for a moment after views have closed.
  if (others.length > 0) await driver.advance(100);
}

// Node.js has no clipboard.
vi.spyOn(GameMgr.it, 'copyText2Clipboard').mockImplementation(() => {});

/**
 * Returns the views to test, each with the name of its feature. "GuildFeastMain:vote" is the view `GuildFeastMain`,
 * opened with the sample arguments "vote".
 */
async function findViews(): Promise<Map<string, string>> {
  const found = new Map<string, string>();
  const add = (file: string, names: readonly string[]): void => {
    const feature = FEATURES.exec(file)?.[1];
    if (feature) for (const name of names) found.set(name, feature);
  };
  for (const [view, file] of await filesOfViews()) add(file, [view]);
  for (const [file, load] of Object.entries(SAMPLES)) {
    const { sampleViewArguments } = await load();
    add(
      file,
      Object.keys(sampleViewArguments).filter((name) => name.includes(':')),
    );
  }
  return found;
}

it('shows names of players and guilds exactly as written in all views', async () => {
  const known = [...NAMES.keys()].map(nameOf);
  const misread = new Set<string>();
  const look = (where: string): void => {
    for (const name of namesOn(stage)) if (!known.includes(name)) misread.add(`${where}: ${name}`);
  };
  const all = await findViews();
  const nameless = new Set(all.values());

  for (const [wish, feature] of all) {
    const [view = ''] = wish.split(':');
    const tapped = new Set<string>();
    for (;;) {
      if (!driver.views().includes(view)) {
        await driver.open(wish);
        await driver.settle();
      }
      const ui = ViewMgr.it.getMediator(view)?.ui;
      look(wish);
      if (!ui) break;
      if (namesOn(ui).length > 0) nameless.delete(feature);
      const next = [...controlsOf(ui)].find(([name]) => !tapped.has(name));
      if (!next) break;
      const [name, control] = next;
      tapped.add(name);
      await tap(control);
      look(`${wish}, after a tap on ${name}`);
      await closeOthers(view);
    }
    await closeOthers('MainCityView');
  }
  expect([...misread]).toEqual([]);
  expect([...nameless]).toEqual([]);
}, 300_000);
