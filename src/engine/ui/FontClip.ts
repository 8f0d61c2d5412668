import { Sprite } from 'pixi.js';
import type { Size } from '../Node';
import type { Align } from '../text/TextStyle';
import { Skinned } from './Skinned';
import { cutCells } from './states';

const SHARE: Readonly<Record<Align, number>> = { left: 0, center: 0.5, right: 1 };

/** Numbers whose digits come from one picture. */
export class FontClip extends Skinned {
  private letters = '0123456789';
  private ownValue = '';
  private gap = 0;
  private ownAlign: Align = 'left';
  private sprites: Sprite[] = [];

  /** The letters in the picture; a blank starts the next row. */
  get sheet(): string {
    return this.letters;
  }
  set sheet(value: string) {
    this.letters = value;
    this.sizeChanged();
  }
  get value(): string {
    return this.ownValue;
  }
  set value(value: string | number) {
    if (`${value}` === this.ownValue) return;
    this.ownValue = `${value}`;
    this.sizeChanged();
  }
  get spaceX(): number {
    return this.gap;
  }
  set spaceX(value: number) {
    this.gap = value;
    this.sizeChanged();
  }
  get align(): Align {
    return this.ownAlign;
  }
  set align(value: Align) {
    this.ownAlign = value;
    this.repaint();
  }

  private get cell(): Size {
    const { texture } = this;
    const { columns, rows } = this.grid;
    return texture ? { width: texture.width / columns, height: texture.height / rows } : { width: 0, height: 0 };
  }

  private get grid(): { columns: number; rows: number } {
    const rows = this.letters.split(' ');
    return { columns: Math.max(...rows.map((row) => row.length)), rows: rows.length };
  }

  protected override measure(): Size {
    const { width, height } = this.cell;
    return { width: Math.max(0, this.ownValue.length * (width + this.gap) - this.gap), height };
  }

  protected override repaint(): void {
    for (const sprite of this.sprites) {
      this.removeOwn(sprite);
      sprite.destroy();
    }
    this.sprites = [];
    const { texture } = this;
    if (!texture) return;
    const { columns, rows } = this.grid;
    const cells = cutCells(texture, columns, rows);
    const step = this.cell.width + this.gap;
    let x = (this.width - this.measure().width) * SHARE[this.ownAlign];
    for (const letter of this.ownValue) {
      const row = this.letters.split(' ').findIndex((line) => line.includes(letter));
      const cell = row < 0 ? undefined : cells[row * columns + this.letters.split(' ')[row]!.indexOf(letter)];
      if (cell) this.sprites.push(this.addOwn(new Sprite({ texture: cell, x })));
      x += step;
    }
  }
}
