import { table } from '#data/ref/table';

/** Vietnamese texts of every kind, to look at how they are drawn. */
export const vnLangRef = { ...table('vnLangRef', { dictId: 'int', vn: 'str' }, 'dictId'), when: 'alone' } as const;
