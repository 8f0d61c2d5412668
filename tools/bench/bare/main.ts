import 'pixi.js/unsafe-eval';
import { Container, Graphics, NineSliceSprite, Sprite, Text, Texture, WebGLRenderer } from 'pixi.js';
import type { DrawnNode } from '#boot/toDrawnNode';

declare global {
  interface Window {
    /** Draws a game view with plain PixiJS ("by hand"), to compare the costs. Missing until the page is ready. */
    drawByHand?: (view: DrawnNode) => void;
    nextByHand?: DrawnNode;
  }
}

const MAKERS: Readonly<Record<DrawnNode['kind'], (what: DrawnNode) => Container>> = {
  box: () => new Container(),
  picture: () => new Sprite(Texture.WHITE),
  grid: ({ width, height }) => new NineSliceSprite({ texture: Texture.WHITE, width, height }),
  shape: ({ width, height }) => new Graphics().rect(0, 0, width, height).fill('#fff'),
  text: ({ text = '', fontSize = 20 }) => new Text({ text, style: { fontSize } }),
};

function make(what: DrawnNode): Container {
  const made = MAKERS[what.kind](what);
  made.position.set(what.x, what.y);
  for (const child of what.children) made.addChild(make(child));
  return made;
}

async function start(): Promise<void> {
  const canvas = document.getElementById('game') as HTMLCanvasElement;
  const renderer = new WebGLRenderer();
  await renderer.init({ canvas, width: 750, height: 1334, antialias: false, eventMode: 'none' });
  const root = new Container();
  root.addChild(new Sprite(Texture.WHITE));
  renderer.render(root);
  window.drawByHand = (view) => {
    const made = root.addChild(make(view));
    renderer.render(root);
    made.destroy({ children: true });
  };
}

void start();
