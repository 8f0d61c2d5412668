import type { Node } from '../Node';
import type { Script } from '../Script';

export type NodeClass = new () => Node;
export type ScriptClass = new () => Script;

/** Classes by the path that scenes use for them. Scenes still build if a path is missing, without that class. */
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
