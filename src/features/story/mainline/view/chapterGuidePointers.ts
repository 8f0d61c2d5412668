import type { Node } from '#engine/Node';
import { CGuideUid, type GuideTarget, type GuideUid } from '#framework/enums/guide';
import type { MainlineChapterViewUI } from '#ui/mainline/MainlineChapterView';

type Pointer = readonly [uid: GuideUid, entry: GuideTarget];

const { uid13, uid15, uid16, uid30, uid31, uid41, uid43, uid75, uid78 } = CGuideUid;
const { uid104, uid105, uid106, uid107, uid108, uid109, uid139, uid140, uid141, uid142 } = CGuideUid;
const { uid149, uid150, uid151, uid152, uid153 } = CGuideUid;
const LEVELS = [uid13, uid30, uid41, uid141, uid142] as const;
const BOXES = [uid15, uid31, uid43, uid78] as const;
const CHAPTERS = [uid104, uid105, uid106, uid107, uid108, uid109, uid139, uid140] as const;
const LAST_BOXES = [uid149, uid150, uid151, uid152, uid153] as const;
/** Index of the fifth cell in a list. Later chapters need scrolling. `lastBox` returns the fifth level's box. */
const IN_SIGHT = 4;

/** Buttons and list cells of the chapter view that the guide (tutorial) can point to. */
export function chapterGuidePointers(
  { btnClose, listChapter, listLevel }: MainlineChapterViewUI,
  choose: (chapter: number) => void,
): readonly Pointer[] {
  const box = (level: number): Node | undefined => listLevel.getCell(level)?.boxReward;
  const lastBox = (): Node | undefined => {
    listLevel.scrollTo(IN_SIGHT);
    return box(IN_SIGHT);
  };
  return [
    // The guide also points to the close button when the guide continues in another view.
    [uid16, btnClose],
    [uid75, lastBox],
    ...LEVELS.map((uid, i): Pointer => [uid, () => listLevel.getCell(i)]),
    ...BOXES.map((uid, i): Pointer => [uid, () => box(i)]),
    ...CHAPTERS.map(
      (uid, i): Pointer => [
        uid,
        () => {
          if (i > IN_SIGHT) listChapter.scrollTo(i);
          return listChapter.getCell(i);
        },
      ],
    ),
    ...LAST_BOXES.map(
      (uid, i): Pointer => [
        uid,
        () => {
          choose(i + 1);
          return lastBox();
        },
      ],
    ),
  ];
}
