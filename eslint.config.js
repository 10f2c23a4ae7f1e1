import angular from 'angular-eslint';
import prettier from 'eslint-config-prettier';
import { defineConfig, globalIgnores } from 'eslint/config';
import tseslint from 'typescript-eslint';
import { importDirection } from './tools/lint/import-direction.js';
import { toolkitEntryPoints } from './tools/lint/toolkit-entry-points.js';

const unusedVars = ['error', { argsIgnorePattern: '^_', varsIgnorePattern: '^_', caughtErrors: 'none' }];

export default defineConfig([
  globalIgnores(['dist/', '.angular/', 'node_modules/', 'test-results/', 'playwright-report/']),
  {
    files: ['**/*.ts'],
    extends: [tseslint.configs.recommended, prettier],
    rules: {
      '@typescript-eslint/no-unused-vars': unusedVars,
      '@typescript-eslint/consistent-type-imports': ['error', { fixStyle: 'inline-type-imports' }],
      eqeqeq: ['error', 'always', { null: 'ignore' }],
    },
  },
  {
    files: ['src/**/*.ts'],
    extends: [angular.configs.tsRecommended, prettier],
    processor: angular.processInlineTemplates,
    plugins: {
      local: {
        rules: {
          'import-direction': importDirection,
          'toolkit-entry-points': toolkitEntryPoints,
        },
      },
    },
    rules: {
      'local/import-direction': 'error',
      'local/toolkit-entry-points': 'error',
      '@angular-eslint/component-selector': [
        'error',
        [
          { type: 'element', prefix: 'qz', style: 'kebab-case' },
          { type: 'attribute', prefix: 'qz', style: 'camelCase' },
        ],
      ],
      '@angular-eslint/directive-selector': 'off',
      '@angular-eslint/component-class-suffix': 'off',
      '@angular-eslint/directive-class-suffix': 'off',
      'no-restricted-syntax': [
        'error',
        {
          selector:
            'CallExpression[callee.object.property.name=/^(api|rest)$/] > TemplateLiteral.arguments[expressions.length>0]:first-child',
          message: 'Write the path with pathOf. Otherwise, an external value could lead to another address.',
        },
      ],
      'no-restricted-imports': [
        'error',
        {
          paths: [
            ...['alert', 'toast', 'loading', 'action-sheet'].map((overlay) => ({
              name: `@ionic/angular/${overlay}-controller`,
              message: 'Open overlays with OverlayService, which sanitizes external texts.',
            })),
            {
              name: '@ionic/angular/modal-controller',
              message: 'Open dialogs with Modals, which loads them only when they are needed.',
            },
          ],
        },
      ],
    },
  },
  { files: ['src/app/core/overlays/*.ts'], rules: { 'no-restricted-imports': 'off' } },
  {
    files: ['src/**/*.html'],
    extends: [angular.configs.templateRecommended, angular.configs.templateAccessibility],
  },
]);
