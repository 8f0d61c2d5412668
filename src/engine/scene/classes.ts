import type { Node } from '../Node';
import type { Script } from '../Script';

export type NodeClass = new () => Node;
export type ScriptClass = new () => Script;

/**
 * Registry of the classes that scenes refer to by path. If a path isn't registered, the scene is built without that
 * class.
 */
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
