import { RefLoader } from '#data/ref/RefLoader';
import { StageRefMgr } from '#features/story/mainline/MainlineRefs';
import { GameLog } from '#framework/log/loggers';
import { singleton } from '#framework/singleton';
import { Dictionary, set2Arr } from '#framework/util/Dictionary';
import { type DialogueRow, dialogueCardRef, dialogueMainRef, dialogueOtherRef, dialogueSoulmateRef } from './tables';

/** Number of chapters in each file of story scenes. */
const CHAPTERS_PER_FILE = 10;
const fileOf = (chapter: number): number => Math.ceil(chapter / CHAPTERS_PER_FILE);

/** Dialogue lines that can be looked up by their id or by scene. The lines of a scene are sorted by id. */
class Scenes {
  private readonly rows = Dictionary.create<DialogueRow>();
  private groups = Dictionary.create<DialogueRow[]>();

  /** Adds lines. A line replaces an existing one with the same id. */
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

/** Dialogue lines of all scenes: those of the story and of other features. */
export class DialogueRefMgr {
  static get it(): DialogueRefMgr {
    return singleton(this);
  }

  private readonly scenes = new Scenes().add(
    [dialogueSoulmateRef, dialogueCardRef, dialogueOtherRef].flatMap((table) => RefLoader.it.gain(table)),
  );
  private observatory = new Scenes();
  /** Names of the files whose scenes were added. */
  private readonly taken = new Set<string>();

  getDialogueRefById(id: number): DialogueRow | null {
    return this.scenes.line(id) ?? this.observatory.line(id);
  }

  getDialogueRefsByGroupId(group: number): DialogueRow[] | null {
    return this.scenes.scene(group) ?? this.observatory.scene(group);
  }

  /** Loads the scenes of a chapter. */
  async loadDialogueMainRef(chapter: number): Promise<void> {
    const file = fileOf(chapter);
    const name = `${dialogueMainRef.name}_${file}`;
    if (!hasStory(file)) {
      GameLog.warn(`当前的ref文件不存在: ${name}, 当前章节数：${chapter}`);
      return;
    }
    await this.loadFile(name);
  }

  /** Loads the scenes of a table with a file of its own. If that fails, the next call tries again. */
  async loadFile(name: string): Promise<void> {
    await RefLoader.it.loadSingleRef(name);
    if (this.taken.has(name)) return;
    const rows = RefLoader.it.gain({ ...dialogueMainRef, name });
    if (rows.length === 0) return;
    this.scenes.add(rows);
    this.taken.add(name);
  }

  /** Replaces the scenes of the observatory activity. */
  setObservatoryDialogue(rows: readonly DialogueRow[]): void {
    this.observatory = new Scenes().add(rows);
  }
}

/** Whether the file with the number `file` exists. Chapters have no file if none of their levels has a scene. */
const hasStory = (file: number): boolean =>
  StageRefMgr.it
    .getAllRefs()
    .some(
      ({ chapterRefId, enterScriptId, passScriptId }) =>
        fileOf(chapterRefId) === file && (enterScriptId > 0 || passScriptId > 0),
    );
