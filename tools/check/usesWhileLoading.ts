import type { ParseResult } from 'vite';

/** Use of an imported value while the module loads, before any of its functions is called from outside. */
export interface Use {
  readonly name: string;
  /** Imported path or package, as written in the code. */
  readonly request: string;
  readonly start: number;
  /** Whether the module uses the value as a base class: `class A extends Value`. */
  readonly isBase: boolean;
}

type Tree = { readonly type: string; readonly start: number } & Readonly<Record<string, unknown>>;

/** Methods that call the given function immediately. */
const CALLS_CALLBACK = /^(map|flatMap|filter|forEach|reduce|sort|find|some|every|from)$/;
const FUNCTION = /^(Function(Declaration|Expression)|ArrowFunctionExpression)$/;
/** Matches TypeScript syntax that contains code to run. All other type syntax is skipped. */
const TYPE_WITH_CODE = /^TS(As|Satisfies|NonNull|Instantiation)Expression$|^TSTypeAssertion$|^TSEnum/;

/** Finds the imported values that a module uses while it loads, before any of its functions is called from outside. */
export function usesWhileLoading({ module, program }: ParseResult): Use[] {
  const imported = new Map<string, string>();
  for (const { entries, moduleRequest } of module.staticImports) {
    for (const { localName, isType } of entries) if (!isType) imported.set(localName.value, moduleRequest.value);
  }
  return new Reader(imported, program as unknown as Tree).read();
}

class Reader {
  private readonly uses: Use[] = [];
  private readonly own = new Map<string, Tree>();
  private readonly called = new Set<Tree>();

  constructor(
    private readonly imported: ReadonlyMap<string, string>,
    private readonly program: Tree,
  ) {}

  read(): Use[] {
    const statements = this.program.body as Tree[];
    for (const statement of statements) this.note((statement.declaration as Tree | null) ?? statement);
    for (const statement of statements) this.walk(statement);
    return this.uses;
  }

  private note(declaration: Tree): void {
    if (declaration.id) this.own.set(nameOf(declaration.id)!, declaration);
    for (const { id, init } of (declaration.declarations as Tree[] | undefined) ?? []) {
      if (nameOf(id) && init) this.own.set(nameOf(id)!, init as Tree);
    }
  }

  private walk(value: unknown): void {
    if (Array.isArray(value)) {
      for (const part of value) this.walk(part);
    } else if (isTree(value)) this.visit(value);
  }

  private visit(node: Tree): void {
    const { type } = node;
    if (FUNCTION.test(type) || type === 'ImportDeclaration' || type === 'ExportAllDeclaration') return;
    if (type.startsWith('TS') && !TYPE_WITH_CODE.test(type)) return;
    if (type === 'Identifier') this.use(node, false);
    else if (type === 'ExportNamedDeclaration') this.walk(node.declaration);
    else if (type === 'ClassDeclaration' || type === 'ClassExpression') this.visitClass(node);
    else if (type === 'CallExpression' || type === 'NewExpression') this.visitCall(node);
    else {
      for (const [key, part] of Object.entries(node)) {
        const isName = (key === 'key' || key === 'property') && !node.computed;
        if (!isName && key !== 'id') this.walk(part);
      }
    }
  }

  private visitClass({ superClass, body, decorators }: Tree): void {
    this.visitBase(superClass);
    this.walk(decorators);
    for (const member of (body as Tree).body as Tree[]) {
      this.walk(member.decorators);
      if (member.computed) this.walk(member.key);
      if (member.type === 'StaticBlock') this.walk(member.body);
      else if (member.static) this.walk(member.value);
    }
  }

  /** Finds imported base classes, also those passed to a function: `extends view(GuildUI, BaseTabMediator)`. */
  private visitBase(base: unknown): void {
    if (!isTree(base)) return;
    if (base.type === 'Identifier') this.use(base, true);
    else if (base.type === 'CallExpression') {
      this.walk(base.callee);
      for (const arg of base.arguments as Tree[]) this.visitBase(arg);
    } else this.walk(base);
  }

  private visitCall(node: Tree): void {
    const callee = node.callee as Tree;
    const args = node.arguments as Tree[];
    this.walk(callee);
    this.walk(args);
    this.run(callee);
    const method = nameOf(callee.property) ?? '';
    if (CALLS_CALLBACK.test(method)) for (const arg of args) this.run(arg);
  }

  /** Finds imported values that a called function or constructor uses. Skips functions of other modules. */
  private run(callee: Tree): void {
    const target = FUNCTION.test(callee.type) ? callee : this.own.get(nameOf(callee) ?? '');
    if (!target || this.called.has(target)) return;
    this.called.add(target);
    if (FUNCTION.test(target.type)) {
      this.walk(target.body);
    } else if (target.type === 'ClassDeclaration') {
      for (const member of (target.body as Tree).body as Tree[]) {
        if (member.kind === 'constructor') this.walk((member.value as Tree).body);
        else if (member.type === 'PropertyDefinition') this.walk(member.value);
      }
    }
  }

  private use(identifier: Tree, isBase: boolean): void {
    const name = nameOf(identifier)!;
    const request = this.imported.get(name);
    if (request) this.uses.push({ name, request, start: identifier.start, isBase });
  }
}

const isTree = (value: unknown): value is Tree => typeof value === 'object' && value !== null && 'type' in value;

const nameOf = (node: unknown): string | undefined =>
  isTree(node) && node.type === 'Identifier' ? (node.name as string) : undefined;
