import { items, range } from '#tools/tables/cells';
import { contestRow, suitPieceIds } from '#tools/tables/contests';
import { writeActivity, writeRows } from '#tools/tables/rowFile';

/**
 * Writes the design tables of all theatre plays. The dialogues are in `tools/tables/story/repertoire.txt`.
 *     Run it with `npx tsx src/features/theatre/buildingStar/rows/repertoire.ts`.
 */

interface Act {
  readonly title: string;
  readonly desc: string;
}
const act = (title: string, desc: string): Act => ({ title, desc });

interface Play {
  readonly name: string;
  readonly desc: string;
  readonly styles: string;
  readonly label: number;
  /** Ids of the outfits that the jury prefers: `small` for the smallest role, `large` for the two larger roles. */
  readonly suits: readonly [small: number, large: number];
  /** Names of the roles, from the smallest to the largest. */
  readonly roles: readonly [string, string, string];
  /** Ids of the partner traits that raise the score in the new star activity. */
  readonly partners: string;
  /** Three acts with a contest, and a final act without one. */
  readonly acts: readonly [Act, Act, Act, Act];
}

const PLAYS: readonly Play[] = [
  {
    name: '灯下奇缘',
    desc: '灯市里换错了一盏灯，换来一个人。',
    styles: '1,2',
    label: 2,
    suits: [101, 123],
    roles: ['卖灯姑娘', '巧嘴丫鬟', '猜灯小姐'],
    partners: '1,5,7',
    acts: [
      act('错灯', '灯市里撞了个满怀，手里的灯换了主人。'),
      act('茶会寻人', '到茶会上去找灯的主人，换一身清雅的衣裳。'),
      act('一街灯火', '三更天，整条街只剩两盏灯。'),
      act('谢幕', '台下的人都不肯走。'),
    ],
  },
  {
    name: '白茶记',
    desc: '一堵墙隔了十年，一碗茶就递过去了。',
    styles: '4,3',
    label: 4,
    suits: [103, 121],
    roles: ['采茶姑娘', '茶铺小师妹', '茶山当家'],
    partners: '2,3,6',
    acts: [
      act('隔墙', '墙那边的水开了，墙这边的人笑了。'),
      act('金盏夜宴', '带着山里的茶进城赴宴，换一身华贵的衣裳。'),
      act('山雨', '雨来得急，抱回来的是对方的茶篓。'),
      act('谢幕', '台上只剩一张桌、两只碗。'),
    ],
  },
  {
    name: '月上绣楼',
    desc: '七层高的绣楼上，有人绣了三年月亮。',
    styles: '5,3',
    label: 5,
    suits: [104, 124],
    roles: ['提灯侍女', '楼下知己', '绣月佳人'],
    partners: '3,4,8',
    acts: [
      act('缺月', '推开窗才发现，月亮也会缺一角。'),
      act('少侠出城', '扮成少侠溜出城去，换一身利落的衣裳。'),
      act('月亮下楼', '最后一针落下，满城的人都在等。'),
      act('谢幕', '后台的镜子前，花已经摆不下了。'),
    ],
  },
  {
    name: '红缨记',
    desc: '她把长发一束，枪尖上的红缨就动了。',
    styles: '6,2',
    label: 6,
    suits: [109, 122],
    roles: ['擂鼓小兵', '先锋红小缨', '红缨将军'],
    partners: '1,4,6',
    acts: [
      act('校场', '瘦瘦的新兵，一枪挑走了教头的帽子。'),
      act('灯会密信', '扮成来看灯的姑娘，换一身讨喜的衣裳。'),
      act('风里红缨', '长发散了，鼓声没有停。'),
      act('谢幕', '枪靠在墙边，红缨还在晃。'),
    ],
  },
];

const SMALL = [1, 2, 3];
const each = <T>(draw: (play: Play, id: number) => readonly T[]): T[] => PLAYS.flatMap((play, i) => draw(play, i + 1));

// Contests. `STARS` lists the scores for one, two and three stars.

const STARS = [800, 1600, 2400];
/**
 * Factors for the required scores, by difficulty of the role. Index 0 is for the new star activity, in which all roles
 * have the same contest.
 */
const SCALE = [1, 1, 2, 3.5];
const FIRST_CONTEST = 701_900;
const contestOf = (play: number, difficulty: number): number => FIRST_CONTEST + 10 * play + difficulty;
/** Number of the play whose contest an act uses. Act 2 uses the next play's contest, which needs other clothes. */
const contestPlay = (play: number, stage: number): number => (stage === 2 ? (play % PLAYS.length) + 1 : play);

function contest({ styles, label, suits }: Play, id: number, difficulty: number) {
  const [least, middle, most] = STARS.map((score) => score * SCALE[difficulty]!);
  const asked = { styles, label, suit: suits[difficulty > 1 ? 1 : 0] };
  return contestRow(contestOf(id, difficulty), asked, [least!, middle!, most!]);
}

writeRows(
  'ClothingStageRef.buildingStar',
  each((play, id) => SMALL.map((difficulty) => contest(play, id, difficulty))),
);

// Tables of the theatre troupe. The constants are the ids of the items that these tables contain.

const [COINS, POPULARITY, MOOD, ENTHUSIASM, FATIGUE] = [100096, 100093, 100091, 100089, 100090];
const ROLE = {
  needPopularity: [0, 60, 320],
  maxRank: [10, 6, 3],
  pay: [40, 80, 120],
};
const GIVE_UP = 10;

const text = (id: number) => ({ poster1: `play-${id}`, poster2: `role-${id}`, poster3: `scroll-${id}` });
writeRows(
  'BuildingStarPlayRef',
  each(({ name, desc, acts }, refId) => [
    {
      refId,
      name,
      desc,
      rankName: name,
      fightCount: `<b>${name}</b><br/>${acts
        .slice(0, -1)
        .map(({ title, desc: line }, i) => `第${'一二三'[i]}幕 ${title}：${line}`)
        .join('<br/>')}`,
      ...text(refId),
    },
  ]),
);
writeRows(
  'BuildingStarPlayDifficultyRef',
  each(({ roles }, type) =>
    SMALL.map((difficulty, i) => ({
      refId: 10 * type + difficulty,
      type,
      difficulty,
      roleName: roles[i],
      clothingStageRefId: contestOf(type, difficulty),
      needPopularity: ROLE.needPopularity[i],
      minPassScore: STARS[0]! * SCALE[difficulty]!,
      maxRank: ROLE.maxRank[i],
      giveUpCost: GIVE_UP,
    })),
  ),
);
writeRows(
  'BuildingStarPlayRewardRef',
  each((_, playId) =>
    SMALL.map((difficulty, i) => ({
      playId,
      difficulty,
      reward: items([COINS, ROLE.pay[i]!], [POPULARITY, ROLE.pay[i]!]),
    })),
  ),
);

/** Act that has the same story for all roles. */
const CURTAIN_CALL = 4;
const sceneOf = (play: number, stage: number, role: number): number =>
  19_000 + 100 * (stage === CURTAIN_CALL ? 0 : role) + 10 * play + stage;
const stage = ({ title, desc }: Act, play: number, stageId: number, role: number) => ({
  stageId,
  stageTitle: title,
  stageDesc: desc,
  plotId: sceneOf(play, stageId, role),
});
writeRows(
  'BuildingStarPlayStageRef',
  each(({ acts }, refId) =>
    SMALL.flatMap((difficulty) =>
      acts.slice(0, -1).map((one, i) => ({
        refId,
        difficulty,
        ...stage(one, refId, i + 1, difficulty),
        clothingStageRefId: contestOf(contestPlay(refId, i + 1), difficulty),
        needMood: 10,
        needActive: 10,
        needTire: 45,
        enterCost: items([MOOD, 10], [ENTHUSIASM, 10], [FATIGUE, 15]),
      })),
    ),
  ),
);

// Tables of the new star activity. `BLUE` and `RED` are the lowest and highest quality of partners.

const [BLUE, RED] = [2, 5];
const [MOST_LABELS, MOST_STARS] = [3, 50];

let refId = 0;
writeRows(
  'BuildingStarNewPartnerEffectRef',
  range(0, MOST_LABELS).flatMap((lableNum) =>
    range(0, MOST_STARS).flatMap((star) =>
      range(BLUE, RED).map((qual) => ({
        refId: ++refId,
        lableNum,
        star,
        qual,
        addition: 100 + 100 * lableNum + 5 * star + 50 * (qual - BLUE),
      })),
    ),
  ),
);

/** Troupe role whose story each role of the new star activity plays, from the lead to the newcomer. */
const ROLES = [3, 2, 1, 1];
const tables: Readonly<Record<string, readonly object[]>> = {
  buildingStarNewStyleRef: each(({ name, desc, styles, label, suits, partners }, id) => [
    {
      refId: id,
      scriptId: id,
      scriptName: name,
      scriptDesc: desc,
      scriptPoster: `play-${id}`,
      partnerLables: partners,
      suggestStyleRefIds: styles,
      suggestLabelRefIds: `${label}`,
      suggestClothingRefIds: suitPieceIds(suits[1]).join(),
    },
  ]),
  buildingStarNewPlayRef: each(({ acts }, id) =>
    ROLES.flatMap((role, index) =>
      acts.map((one, i) => ({
        refId: id,
        difficulty: index + 1,
        ...stage(one, id, i + 1, role),
        clothingStageRefId: i + 1 < acts.length ? contestOf(contestPlay(id, i + 1), 0) : 0,
      })),
    ),
  ),
  buildingStarNewPlayBuffRef: each((_, id) => [{ refId: id, desc: '台下一片叫好，得分提高{0}', effect: 5 }]),
  buildingStarNewClothingStageRef: each((play, id) => [contest(play, id, 0)]),
};
const info = { activityName: '新星海选', title: '新星海选', description: '每周一出新戏，试镜争角色，周末登台。' };
writeActivity('newStar', { id: 11901, type: 'BuildingStarNew', info, tables });
