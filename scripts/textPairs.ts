// Finds each Lao text of a source file and the Chinese one it stands for. Both have the same place in
// two twins: neighbours in a list or a call, the branches of a choice, or members and constants whose
// names differ in the language alone. The twins may lie some levels up, as two whole tables do.
import type { Node, SourceFile } from 'typescript/ast';
import * as is from 'typescript/ast/is';

export interface TextPair {
  /** Where the Lao text begins. */
  readonly position: number;
  /** Empty where the Lao text stands alone. */
  readonly chinese: string;
  readonly lao: string;
}

const LAO = /[\u0e80-\u0eff]/;
const CHINESE = /[\u4e00-\u9fff]/;
/** Stands for a number or a name that the app fills in. */
const GAP = '{…}';
const LANGUAGES = new Set(['zh', 'chinese', 'lo', 'lao']);

/** The way down from a twin: the name of a member, or the number of a child. */
type Step = string | number;

const isMember = (node: Node) => is.isPropertyAssignment(node) || is.isVariableDeclaration(node);

const nameOf = (node: Node): string => (isMember(node) && node.name ? node.name.getText() : '');

/** What changes nothing about the place of what it holds. */
const isWrapper = (node: Node) =>
  is.isParenthesizedExpression(node) || is.isAsExpression(node) || is.isSatisfiesExpression(node);

function unwrapped(node: Node): Node | undefined {
  if (isMember(node)) return node.initializer && unwrapped(node.initializer);
  return isWrapper(node) ? unwrapped(node.expression) : node;
}

function childrenOf(node: Node): Node[] {
  const children: Node[] = [];
  node.forEachChild((child) => {
    children.push(child);
  });
  return children;
}

/** A name as words, without the one that tells the language. */
function subjectOf(name: string): string {
  const words = name
    .replace(/([a-z])([A-Z])/g, '$1_$2')
    .toLowerCase()
    .split('_');
  return words.filter((word) => !LANGUAGES.has(word)).join('_');
}

const twinsAmong = (members: readonly Node[], node: Node) =>
  members.filter(
    (other) =>
      nameOf(other) !== nameOf(node) && subjectOf(nameOf(other)) === subjectOf(nameOf(node)),
  );

/** The likeliest first: a list has the Chinese text right before the Lao one. */
function twinsOf(node: Node, constants: readonly Node[]): readonly Node[] {
  const { parent } = node;
  if (is.isVariableDeclaration(node)) return twinsAmong(constants, node);
  if (is.isObjectLiteralExpression(parent)) return twinsAmong(parent.properties, node);
  if (is.isConditionalExpression(parent)) return [parent.whenFalse, parent.whenTrue];
  const list = is.isArrayLiteralExpression(parent)
    ? parent.elements
    : is.isCallExpression(parent)
      ? parent.arguments
      : [];
  const place = list.indexOf(node as never);
  return [...list.slice(0, Math.max(place, 0)).toReversed(), ...list.slice(place + 1)];
}

/** What is written, in pieces where something is filled in. */
function piecesOf(node: Node): readonly string[] {
  if (is.isStringLiteral(node) || is.isNoSubstitutionTemplateLiteral(node)) return [node.text];
  if (is.isJsxText(node)) return [node.text.trim()];
  if (!is.isTemplateExpression(node)) return [];
  return [node.head.text, ...node.templateSpans.map(({ literal }) => literal.text)];
}

function chineseAt(start: Node, way: readonly Step[]): string {
  const node = unwrapped(start);
  if (!node) return '';
  const [step, ...rest] = way;
  if (step === undefined) {
    const text = piecesOf(node).join(GAP);
    return CHINESE.test(text) && !LAO.test(text) ? text : '';
  }
  const children = childrenOf(node);
  const next =
    typeof step === 'string' ? children.find((child) => nameOf(child) === step) : children[step];
  return next ? chineseAt(next, rest) : '';
}

function chineseOf(lao: Node, constants: readonly Node[]): string {
  const way: Step[] = [];
  for (let node = lao; node.parent; node = node.parent) {
    for (const twin of twinsOf(node, constants)) {
      const chinese = chineseAt(twin, way);
      if (chinese) return chinese;
    }
    if (isMember(node)) way.unshift(nameOf(node));
    else if (!isMember(node.parent) && !isWrapper(node.parent))
      way.unshift(childrenOf(node.parent).indexOf(node));
  }
  return '';
}

/** The constants in which a file keeps its tables. */
export const constantsOf = (file: SourceFile): Node[] =>
  file.statements.flatMap((statement) =>
    is.isVariableStatement(statement) ? [...statement.declarationList.declarations] : [],
  );

/** `constants` are those in which a text may have its twin: the file's own and its neighbours'. */
export function textPairs(file: SourceFile, constants: readonly Node[]): TextPair[] {
  const pairs: TextPair[] = [];
  const visit = (node: Node): void => {
    const lao = piecesOf(node).join(GAP);
    if (LAO.test(lao)) {
      pairs.push({ position: node.getStart(), chinese: chineseOf(node, constants), lao });
    }
    node.forEachChild(visit);
  };
  visit(file);
  return pairs;
}
