import type { Node } from './Node';

/** Where the game plugs into the engine, which itself never imports game code. */
export const hooks = {
  /** A control took a picture, a skeleton or an animation, loaded or not. */
  skinTaken(_path: string, _control: Node): void {},
  /** A control that lives on gave it back. */
  skinDropped(_path: string, _control: Node): void {},
  /** A control ended, and shows nothing any more. */
  skinsLeft(_control: Node): void {},
  /** A tap or press ended on a node, before the node's own listeners hear of it. */
  tapEnded(_target: Node): void {},
  /** An animation that can be seen comes to a moment with a sound of its own. */
  soundCalled(_path: string, _volume: number): void {},
  /** Something listens for clicks on a node from now on. */
  clickHeard(_node: Node): void {},
  /** A scene was built; `named` holds its nodes by their variable name. */
  sceneBuilt(_root: Node, _named: Readonly<Record<string, Node>>): void {},
  /** Last word on a text that a label is about to show. */
  replaceText: (text: string): string => text,
  /** The family that the platform knows a font by. */
  fontFamily: (name: string): string => name,
  /** A node was destroyed, or a script taken off: nothing concerns it any more. */
  ended(_owner: object): void {},
  /** A listener, timer or script threw. The engine goes on with the next one. */
  failed(error: unknown, where: string): void {
    console.error(where, error);
  },
};
