import { table } from '#data/ref/table';

/** Vietnamese texts of every kind, to look at how they are drawn. */
export const vnLangRef = { ...table('vnLangRef', 'dictId', { dictId: 'int', vn: 'str' }), when: 'alone' } as const;
