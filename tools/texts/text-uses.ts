import { readFileSync } from 'node:fs';
import { dirname, resolve } from 'node:path';
import { NgtscProgram } from '@angular/compiler-cli';
import ts from 'typescript';

/** A place in the client that shows a text by its key. */
export interface TextUse {
  readonly file: string;
  /** Counts from 1. */
  readonly line: number;
  readonly inTemplate: boolean;
  /** Every key that the place can ask for; null when its type allows any text. */
  readonly keys: readonly string[] | null;
}

/** What is used here of the compiler, whose own type declarations Node's module rules can't follow. */
interface TemplateProgram {
  readonly compiler: {
    getTemplateTypeChecker(): {
      generateAllTypeCheckBlocks(): void;
      getSourceMappingAtTcbLocation(location: {
        readonly tcbPath: string;
        readonly isShimFile: boolean;
        readonly positionInFile: number;
      }): {
        readonly span: { readonly start: { readonly file: { readonly url: string }; readonly line: number } };
      } | null;
    };
    getCurrentProgram(): ts.Program;
  };
}

/** The lookup, its pipe and its marker name the first parameter so when it takes a key. */
const KEY_PARAMETERS = ['key', 'query'];

/**
 * Finds the keys that a client asks for. For its templates it reads the code that the compiler checks
 * their types with, so one rule serves both: of a text in place counts the text, of all else the type.
 */
export function findTextUses(tsconfig: string): TextUse[] {
  const { fileNames, options } = readConfiguration(tsconfig);
  const angular: TemplateProgram = new NgtscProgram(fileNames, options, ts.createCompilerHost(options));
  const templates = angular.compiler.getTemplateTypeChecker();
  templates.generateAllTypeCheckBlocks();
  const program = angular.compiler.getCurrentProgram();
  const checker = program.getTypeChecker();
  const uses: TextUse[] = [];

  const visit = (node: ts.Node): void => {
    const key = ts.isCallExpression(node) ? keyArgument(checker, node) : ruleMessage(checker, node);
    if (key) uses.push({ ...placeOf(key), keys: textsOf(checker, key) });
    ts.forEachChild(node, visit);
  };
  const placeOf = (node: ts.Node) => {
    const code = node.getSourceFile();
    const location = { tcbPath: code.fileName, isShimFile: true, positionInFile: node.getEnd() };
    const inTemplate = code.fileName.endsWith('.ngtypecheck.ts');
    const start = inTemplate && templates.getSourceMappingAtTcbLocation(location)?.span.start;
    if (start) return { file: start.file.url, line: start.line + 1, inTemplate };
    const { line } = code.getLineAndCharacterOfPosition(node.getStart());
    return { file: code.fileName, line: line + 1, inTemplate };
  };
  program
    .getSourceFiles()
    .filter((file) => !file.isDeclarationFile)
    .forEach(visit);
  return uses;
}

function readConfiguration(path: string): ts.ParsedCommandLine {
  const { config, error } = ts.readConfigFile(path, (file) => readFileSync(file, 'utf8'));
  if (error) throw new Error(ts.flattenDiagnosticMessageText(error.messageText, '\n'));
  const options = { strictTemplates: true, _enableTemplateTypeChecker: true };
  return ts.parseJsonConfigFileContent(config, ts.sys, resolve(dirname(path)), options);
}

/** The key in a call of the translation lookup, whatever the caller names it. */
function keyArgument(checker: ts.TypeChecker, call: ts.CallExpression): ts.Expression | undefined {
  const declaration = checker.getResolvedSignature(call)?.declaration;
  const name = declaration?.parameters[0]?.name.getText();
  const isLookup = declaration?.getSourceFile().fileName.includes('/@ngx-translate/core/');
  return isLookup && KEY_PARAMETERS.includes(name!) ? call.arguments[0] : undefined;
}

/** What a rule of a form says when it is broken: `required(path.name, { message: 'form.required' })`. */
function ruleMessage(checker: ts.TypeChecker, node: ts.Node): ts.Expression | undefined {
  if (!ts.isPropertyAssignment(node) || node.name.getText() !== 'message') return undefined;
  const call = node.parent.parent;
  const rule = ts.isCallExpression(call) && checker.getResolvedSignature(call)?.declaration;
  return rule && rule.getSourceFile().fileName.includes('/@angular/forms/') ? node.initializer : undefined;
}

function textsOf(checker: ts.TypeChecker, expression: ts.Expression): readonly string[] | null {
  const of = (part: ts.Expression) => textsOf(checker, part);
  if (ts.isParenthesizedExpression(expression)) return of(expression.expression);
  if (ts.isArrayLiteralExpression(expression)) {
    const parts = expression.elements.map(of);
    return parts.some((part) => part === null) ? null : parts.flatMap((part) => part!);
  }
  if (ts.isTemplateExpression(expression)) {
    const spans = expression.templateSpans.flatMap((span) => [of(span.expression), [span.literal.text]]);
    return joined([[expression.head.text], ...spans]);
  }
  if (ts.isBinaryExpression(expression) && expression.operatorToken.kind === ts.SyntaxKind.PlusToken) {
    return joined([of(expression.left), of(expression.right)]);
  }
  return literalsOf(checker.getTypeAtLocation(expression));
}

/** Every text that the parts make in a row. */
function joined(parts: readonly (readonly string[] | null)[]): readonly string[] | null {
  return parts.reduce(
    (texts, part) => texts && part && texts.flatMap((text) => part.map((end) => text + end)),
    [''],
  );
}

/** The texts of a literal type or of a union of them; where a value is missing, no text is asked for. */
function literalsOf(type: ts.Type): readonly string[] | null {
  const absent = ts.TypeFlags.Null | ts.TypeFlags.Undefined;
  const types = (type.isUnion() ? type.types : [type]).filter((one) => !(one.flags & absent));
  return types.every((one) => one.isStringLiteral()) ? types.map((one) => one.value) : null;
}
