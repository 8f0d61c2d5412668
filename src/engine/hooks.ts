import type { Node } from './Node';

/** Callbacks that connect the engine to the game. The engine itself never imports game code. */
export const hooks = {
  /** Called when a control starts to use a picture, skeleton or animation, even before it is loaded. */
  skinTaken(_path: string, _control: Node): void {},
  /** Called when a control stops using a resource without being destroyed. */
  skinDropped(_path: string, _control: Node): void {},
  /** Called when a node is destroyed, to release all pictures, skeletons and animations that it used. */
  skinsLeft(_control: Node): void {},
  /** Called when a press ends, before the node's own listeners. */
  tapEnded(_target: Node): void {},
  /** Called when a visible skeleton animation reaches an event with a sound. */
  soundCalled(_path: string, _volume: number): void {},
  /** Called when a click listener is added to a node. */
  clickHeard(_node: Node): void {},
  /** Called when a scene was built. `named` contains its nodes by their names in the layout. */
  sceneBuilt(_root: Node, _named: Readonly<Record<string, Node>>): void {},
  /** May replace a text before a label shows it. */
  replaceText: (text: string): string => text,
  /** Maps a font name to the family under which the platform registered the font. */
  fontFamily: (name: string): string => name,
  /** Called when a node is destroyed or a script is removed, to release everything registered for it. */
  ended(_owner: object): void {},
  /**
   * Called when a listener, timer or script throws an error. The engine then continues with the next listener, timer or
   * script.
   */
  failed(error: unknown, where: string): void {
    console.error(where, error);
  },
};
