import { readFileSync } from 'node:fs';
import type { DialogueRow, PlotOption } from '#features/story/plot/tables';
import { ePlotTalent } from '#framework/enums/mainline';
import { writeRows } from './rowFile';

/**
 * Script that converts the texts in `story/` to dialogues of the story and the theatre. Run it with `npx tsx
 * tools/tables/scenes.ts`. Format of the texts:
 *
 *     == 1021 boutique-night 8 sparks    begins a scene: its id, background, music and effect
 *     * Narration
 *     阿梨 smile：Line of a character, with a facial expression. "！！" at the end makes it a shout.
 *     顾北川 nod：Line of a soulmate, with an animation
 *     我 511103：Line of the player, who holds item 511103
 *     @ quay-night sparks                changes the background and the effect
 *     + key                              shows an object together with the next line
 *     ? Question. Each answer follows as "> answer", with the lines that it leads to. "<" ends the choice.
 *
 * Ids of scenes: 10 x level + 1 is shown when a level begins, 10 x level + 2 when it is passed. Acts of a play have
 * 19000 + 100 x role + 10 x play + act, where role 0 stands for all roles; there the first answer to a question brings a
 * gift, the second one applause. The scenes of observatories are written by `observatory.ts`.
 */

const PEOPLE: Readonly<Record<string, string>> = {
  阿梨: '101',
  沈砚: '102',
  陆云舟: '104',
  谢明珠: '116',
  胡三: '900001',
  钱四海: '900002',
  钱如意: '900003',
  阿虎: '900004',
  知府夫人: '900012',
  小桃: 'child',
};
/**
 * Ids of the soulmates (love interests of the player) by name. They appear as animated models in their current clothes.
 */
const SOULMATES: Readonly<Record<string, string>> = { 林听雨: '1', 裴长安: '2', 许南星: '3', 顾北川: '4' };
/** Scene effects that are drawn in front of the speaker. All others are drawn behind. */
const FRONT_EFFECTS = ['rain'];
const [PAINTING, HEROINE, SOULMATE] = [1, 2, 3];
const [WAKE, FADE, ZOOM_OUT] = ['1', '2', '3'];
const APPEAR = '6_0_0';
/** Moves the player's figure 130 pixels to the left, to make room for the item in the hand. */
const STEP_ASIDE = '3_-130_0';
const OPENING_STORY = 1;

type Line = Partial<Omit<DialogueRow, 'next' | 'optionCountList'>> & {
  dialogueId: number;
  next?: number;
  optionCountList?: PlotOption[];
};

/**
 * Converts the script of a scene to rows of dialogue. Background, music and effect apply until the script changes them.
 */
class Scene {
  readonly lines: Line[] = [];
  private place = '';
  private air = '';
  private thing = '';
  private isElsewhere = true;
  private readonly seen = new Set<string>();
  private choice: { line: Line; ends: Line[] } | null = null;

  constructor(
    private readonly group: number,
    private readonly music: string,
  ) {}

  moveTo([place = '', air = '']: readonly string[]): void {
    Object.assign(this, { place, air, isElsewhere: true });
  }

  read(text: string): void {
    const [, mark, rest = ''] = /^([*@+?><])\s?(.*)$/.exec(text) ?? [];
    if (mark === '@') this.moveTo(rest.split(' '));
    else if (mark === '+') this.thing = rest;
    else if (mark === '*') this.add({ talentPos: ePlotTalent.not, desc: rest });
    else if (mark === '?') this.ask(rest);
    else if (mark === '>') this.offer(rest);
    else if (mark === '<') this.join();
    else this.say(text);
  }

  private say(text: string): void {
    const [, who = '', how = '', said = ''] = /^(\S+)(?: (\w+))?：(.*)$/.exec(text) ?? [];
    const isPlayer = who === '我';
    const person = PEOPLE[who];
    const soulmate = SOULMATES[who];
    if (!isPlayer && !person && !soulmate)
      throw new Error(`Unknown speaker in "${text}". Add new characters to PEOPLE in tools/tables/scenes.ts.`);
    const isShout = said.endsWith('！！');
    const { left, right, leftExclamation, rightExclamation } = ePlotTalent;
    const figure = isPlayer
      ? { name: '{player}', iconType: HEROINE, ...(how && { iconFace: how }) }
      : soulmate
        ? { name: who, iconType: SOULMATE, icon: soulmate, ...(how && { iconFace: how }) }
        : { name: who, iconType: PAINTING, icon: `${person}-${how}` };
    const moves = [!this.seen.has(who) && APPEAR, isPlayer && how && STEP_ASIDE].filter(Boolean);
    this.add({
      talentPos: isShout ? (isPlayer ? rightExclamation : leftExclamation) : isPlayer ? right : left,
      ...figure,
      desc: isShout ? said.slice(0, -1) : said,
      ...(moves.length > 0 && { iconInMove: moves.join('#') }),
    });
    this.seen.add(who);
  }

  private ask(desc: string): void {
    this.add({ talentPos: ePlotTalent.not, desc });
    this.choice = { line: this.add({ talentPos: ePlotTalent.option, optionCountList: [] }), ends: [] };
  }

  /** Adds an answer to the current choice. The lines that follow belong to this answer. */
  private offer(words: string): void {
    const { line, ends } = this.choice!;
    const options = line.optionCountList!;
    if (options.length > 0) ends.push(this.lines.at(-1)!);
    options.push([options.length + 1, words, this.lines.at(-1)!.dialogueId + 1]);
  }

  /** Ends the current choice. Whichever answer the player gives, the scene then continues with the next line. */
  private join(): void {
    for (const line of this.choice!.ends) line.next = this.lines.at(-1)!.dialogueId + 1;
    this.choice = null;
  }

  private add(line: Omit<Line, 'dialogueId'>): Line {
    const { group, place, air, thing, isElsewhere, lines } = this;
    const dialogueId = group * 100 + lines.length + 1;
    const enters = lines.length > 0 ? FADE : group === OPENING_STORY ? WAKE : ZOOM_OUT;
    const whole: Line = {
      dialogueId,
      dialogueGroupId: group,
      next: dialogueId + 1,
      ...line,
      bg: place,
      ...(isElsewhere && { bgInMove: enters }),
      bgm: `${this.music}_1_0_100`,
      ...(air && { specialEffects: `effect/plot/${air}.sk`, specialEffectsType: FRONT_EFFECTS.includes(air) ? 2 : 1 }),
      ...(thing && { isGoods: 1, goods: `1_${thing}`, goodsEnd: 1, sound1: '5huodejiangli_0_0_80' }),
    };
    Object.assign(this, { thing: '', isElsewhere: false });
    lines.push(whole);
    return whole;
  }
}

export function readDialogueRows(file: string): Line[] {
  const scenes: Scene[] = [];
  for (const text of readFileSync(`tools/tables/story/${file}.txt`, 'utf8').split('\n').filter(Boolean)) {
    const [mark, group, place = '', music = '', air = ''] = text.split(' ');
    if (mark === '==') {
      const scene = new Scene(Number(group), music);
      scene.moveTo([place, air]);
      scenes.push(scene);
    } else scenes.at(-1)!.read(text);
  }
  return scenes.flatMap(({ lines }) => lines);
}

writeRows('DialogueOtherRef', readDialogueRows('opening'));
writeRows('DialoguePlayRef', readDialogueRows('repertoire'));
writeRows('DialogueMainRef_1', ['chapter1', 'chapter2', 'chapter3'].flatMap(readDialogueRows));
