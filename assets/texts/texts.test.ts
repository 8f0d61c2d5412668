import { expect, it } from 'vitest';

const files = import.meta.glob<object>(['./*.ts', '!./texts*.ts'], { eager: true });

it('no key has two texts', () => {
  const owner = new Map<string, string>();
  const twice: string[] = [];
  for (const [file, exports] of Object.entries(files)) {
    for (const key of Object.values(exports).flatMap(Object.keys)) {
      if (owner.has(key)) twice.push(`${key}: ${owner.get(key)} and ${file}`);
      owner.set(key, file);
    }
  }
  expect(owner.size).toBeGreaterThan(0);
  expect(twice).toEqual([]);
});
