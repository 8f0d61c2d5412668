import { RefLoader } from '#data/ref/RefLoader';
import { StageRefMgr } from '#features/story/mainline/MainlineRefs';
import { GameLog } from '#framework/log/loggers';
import { singleton } from '#framework/singleton';
import { Dictionary, set2Arr } from '#framework/util/Dictionary';
import { type DialogueRow, dialogueCardRef, dialogueMainRef, dialogueOtherRef, dialogueSoulmateRef } from './tables';

/** The story comes in files of so many chapters. */
const CHAPTERS = 10;
const fileOf = (chapter: number): number => Math.ceil(chapter / CHAPTERS);

/** Lines by their id, and scenes: their lines in the order of the ids. */
class Scenes {
  private readonly rows = Dictionary.create<DialogueRow>();
  private groups = Dictionary.create<DialogueRow[]>();

  /** A later line takes the place of one with the same id. */
  add(rows: readonly DialogueRow[]): this {
    for (const row of rows) this.rows.set(row.dialogueId, row);
    this.groups = Dictionary.create();
    this.rows.each((row) => void set2Arr(this.groups, row.dialogueGroupId, row));
    return this;
  }

  line(id: number): DialogueRow | null {
    return this.rows.get(id);
  }

  scene(group: number): DialogueRow[] | null {
    return this.groups.get(group)?.slice() ?? null;
  }
}

/** The lines of all scenes, whoever tells them. */
export class DialogueRefMgr {
  static get it(): DialogueRefMgr {
    return singleton(this);
  }

  private readonly scenes = new Scenes().add(
    [dialogueSoulmateRef, dialogueCardRef, dialogueOtherRef].flatMap((table) => RefLoader.it.gain(table)),
  );
  private observatory = new Scenes();
  private readonly taken = new Set<number>();

  getDialogueRefById(id: number): DialogueRow | null {
    return this.scenes.line(id) ?? this.observatory.line(id);
  }

  getDialogueRefsByGroupId(group: number): DialogueRow[] | null {
    return this.scenes.scene(group) ?? this.observatory.scene(group);
  }

  /** Brings the scenes of a chapter; a file that failed to come is asked for again the next time. */
  async loadDialogueMainRef(chapter: number): Promise<void> {
    const file = fileOf(chapter);
    const name = `${dialogueMainRef.name}_${file}`;
    if (!hasStory(file)) {
      GameLog.warn(`当前的ref文件不存在: ${name}, 当前章节数：${chapter}`);
      return;
    }
    await RefLoader.it.loadSingleRef(name);
    if (this.taken.has(file)) return;
    const rows = RefLoader.it.gain({ ...dialogueMainRef, name });
    if (rows.length === 0) return;
    this.scenes.add(rows);
    this.taken.add(file);
  }

  /** An activity brings its own scenes; they take the place of those that it brought before. */
  setObservatoryDialogue(rows: readonly DialogueRow[]): void {
    this.observatory = new Scenes().add(rows);
  }
}

/** One early level without a scene must not silence those after it. */
const hasStory = (file: number): boolean =>
  StageRefMgr.it
    .getAllRefs()
    .some(
      ({ chapterRefId, enterScriptId, passScriptId }) =>
        fileOf(chapterRefId) === file && (enterScriptId > 0 || passScriptId > 0),
    );
