import { describe, expect, it } from 'vitest';
import { pictureOf } from './catalogue';
import { family } from './family';
import { art } from './svg';

describe('picture families', () => {
  const parts = {
    dye: { red: 'r', blue: 'b', green: 'g' },
    roof: { flat: 'f', round: 'o' },
    wheel: { wood: 'w', iron: 'i' },
  };
  const pick = family(parts, ({ dye, roof, wheel }) => art(1, 1, dye + roof + wheel));
  const bodies = (count: number, look?: Record<string, string>): Set<string> =>
    new Set(Array.from({ length: count }, (_, id) => pick(id, look).body));

  it('uses every combination of parts before repeating a picture', () => {
    expect(bodies(12).size).toBe(12);
    const blue = bodies(4, { dye: 'blue' });
    expect(blue.size).toBe(4);
    expect([...blue].join()).not.toMatch(/[rg]/);
  });

  it("lists all valid colours in the error about a picture's unknown colour", () => {
    expect(() => pick(1, { dye: 'bleu' })).toThrow('red, blue, green');
  });
});

describe('pictures by id', () => {
  it.each([
    ['dresses', (id: number) => `icon/item/${506_300 + id}.png`],
    ['people', (id: number) => `ui/kit/avatar/${id}.png`],
    ['backdrops', (id: number) => `bg/${id}.jpg`],
    ['vehicles', (id: number) => `icon/vehicle/${id}.png`],
    ['pets', (id: number) => `icon/pet/${id}.png`],
    ['banners', (id: number) => `bg/rank/${id}.png`],
    ['posters', (id: number) => `bg/poster/${id}.png`],
    ['emblems', (id: number) => `icon/guild/${id}.png`],
    ['skills', (id: number) => `icon/skill/${id}.png`],
    ['titles', (id: number) => `icon/playerTitle/img_title_${id}.png`],
  ])('draws a different picture for each of 300 ids: %s', (_, path) => {
    const drawings = Array.from({ length: 300 }, (_, id) => pictureOf(path(id)).body);
    expect(new Set(drawings).size).toBe(300);
  });
});
