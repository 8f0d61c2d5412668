import type { Node } from '../Node';
import type { Script } from '../Script';

export type NodeClass = new () => Node;
export type ScriptClass = new () => Script;

/** Classes that scenes name by a fixed path. The game fills it; a path that is missing costs only itself. */
class ClassRegistry<T> {
  private readonly classes = new Map<string, T>();

  add(classes: Readonly<Record<string, T>>): void {
    for (const [path, type] of Object.entries(classes)) this.classes.set(path, type);
  }

  get(path: string): T | null {
    return this.classes.get(path) ?? null;
  }
}

export const nodeClasses = new ClassRegistry<NodeClass>();
export const scriptClasses = new ClassRegistry<ScriptClass>();
