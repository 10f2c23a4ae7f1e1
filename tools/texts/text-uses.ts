import { readFileSync } from 'node:fs';
import { dirname, resolve } from 'node:path';
import { NgtscProgram } from '@angular/compiler-cli';
import ts from 'typescript';

/** A use of a text by its key in the client's code. */
export interface TextUse {
  readonly file: string;
  /** Starts at 1. */
  readonly line: number;
  readonly inTemplate: boolean;
  /** All keys that are possible here, or null if the type allows any string. */
  readonly keys: readonly string[] | null;
}

/**
 * The parts of the Angular compiler that are used here. Node's module rules can't resolve the compiler's own
 * type declarations.
 */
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

/** The translation library uses these names for the first parameter of functions that take a key. */
const KEY_PARAMETERS = ['key', 'query'];

/**
 * Finds all text keys that the client uses. Templates are read as the code that the compiler generates to check
 * their types, so the same rules apply to them. A key is taken from the text in the code if there is one, and
 * from the type of the expression otherwise.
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
    if (key) uses.push({ ...locationOf(key), keys: textsOf(checker, key) });
    ts.forEachChild(node, visit);
  };
  const locationOf = (node: ts.Node) => {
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

/** Returns the key if the call looks up a text, whatever name the caller uses for the translation service. */
function keyArgument(checker: ts.TypeChecker, call: ts.CallExpression): ts.Expression | undefined {
  const declaration = checker.getResolvedSignature(call)?.declaration;
  const name = declaration?.parameters[0]?.name.getText();
  const isLookup = declaration?.getSourceFile().fileName.includes('/@ngx-translate/core/');
  return isLookup && KEY_PARAMETERS.includes(name!) ? call.arguments[0] : undefined;
}

/** Returns the message of a form's validation rule: `required(path.name, { message: 'form.required' })`. */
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
    return joinParts([[expression.head.text], ...spans]);
  }
  if (ts.isBinaryExpression(expression) && expression.operatorToken.kind === ts.SyntaxKind.PlusToken) {
    return joinParts([of(expression.left), of(expression.right)]);
  }
  return literalsOf(checker.getTypeAtLocation(expression));
}

/** Returns every string that the parts can form when joined in order. */
function joinParts(parts: readonly (readonly string[] | null)[]): readonly string[] | null {
  return parts.reduce(
    (texts, part) => texts && part && texts.flatMap((text) => part.map((end) => text + end)),
    [''],
  );
}

/**
 * Returns the values of a string literal type or of a union of them. Ignores `null` and `undefined`, because no
 * text is looked up then.
 */
function literalsOf(type: ts.Type): readonly string[] | null {
  const absent = ts.TypeFlags.Null | ts.TypeFlags.Undefined;
  const types = (type.isUnion() ? type.types : [type]).filter((member) => !(member.flags & absent));
  return types.every((member) => member.isStringLiteral()) ? types.map((member) => member.value) : null;
}
