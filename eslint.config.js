import eslint from '@eslint/js';
import ngrx from '@ngrx/eslint-plugin/v9';
import angular from 'angular-eslint';
import boundaries from 'eslint-plugin-boundaries';
import tseslint from 'typescript-eslint';

/** Who may import whom. `own area` means the folder that the importing file lies in. */
const OWN_AREA = 'own area';
const ROOMS = {
  public: ['core', 'public'],
  widgets: ['core', 'ui', 'public', 'widgets', OWN_AREA],
  area: ['core', 'ui', 'public', 'widgets', OWN_AREA],
  core: ['core'],
  ui: ['core', 'ui'],
  root: ['root', 'core', 'ui', 'public', 'widgets', 'area'],
};

/**
 * The two storeys. What everybody needs knows nothing of what people come for; of `home` and `analytics`, only the
 * doors belong to the lower one.
 */
const LOWER_STOREY = ['profile', 'identity', 'onboarding', 'services'];
const LOWER_DOORS = ['home', 'analytics'];
const UPPER_STOREY = [
  'symptomchecker',
  'telemedicine',
  'doctors',
  'booking',
  'pharmacy',
  'dossier',
  'knowledge',
  'prevention',
];

const elements = [
  { type: 'public', pattern: 'src/app/*/public', capture: ['area'] },
  { type: 'widgets', pattern: 'src/app/*/widgets', capture: ['area'] },
  { type: 'core', pattern: 'src/app/core' },
  { type: 'ui', pattern: 'src/app/ui' },
  { type: 'root', pattern: 'src/app/root' },
  { type: 'area', pattern: 'src/app/*', capture: ['area'] },
  { type: 'root', pattern: 'src/app' },
];

const policies = Object.entries(ROOMS).map(([room, allowed]) => ({
  from: { element: { type: room } },
  allow: {
    to: allowed.map((target) => ({
      element:
        target === OWN_AREA
          ? { type: 'area', captured: { area: '{{ from.element.captured.area }}' } }
          : { type: target },
    })),
  },
}));

const storeys = [
  { captured: { area: LOWER_STOREY } },
  { type: 'public', captured: { area: LOWER_DOORS } },
].map((element) => ({
  from: { element },
  disallow: { to: { element: { captured: { area: UPPER_STOREY } } } },
}));

export default tseslint.config(
  {
    ignores: [
      'dist/',
      '.angular/',
      'src/generated/',
      'src/app/core/texts/translations.ts',
      'test-results/',
      'android/',
      'ios/',
    ],
  },
  {
    files: ['**/*.ts'],
    extends: [eslint.configs.recommended, ...tseslint.configs.strict, ...tseslint.configs.stylistic],
    rules: {
      '@typescript-eslint/consistent-type-imports': ['error', { fixStyle: 'inline-type-imports' }],
      '@typescript-eslint/no-extraneous-class': ['error', { allowWithDecorator: true }],
      '@typescript-eslint/consistent-type-definitions': ['error', 'interface'],
      '@typescript-eslint/no-invalid-void-type': 'off',
      'max-lines': ['error', { max: 300, skipBlankLines: true, skipComments: true }],
      'no-console': 'error',
      eqeqeq: 'error',
    },
  },
  {
    files: ['local/**', 'tools/**', 'e2e/**', '*.ts'],
    rules: { 'no-console': 'off' },
  },
  {
    files: ['src/**/*.ts'],
    extends: [...angular.configs.tsRecommended, ...ngrx.configs.all],
    processor: angular.processInlineTemplates,
    plugins: { boundaries },
    settings: {
      'boundaries/elements': elements,
      'import/resolver': { typescript: { project: 'tsconfig.json' } },
    },
    rules: {
      'boundaries/dependencies': ['error', { default: 'disallow', policies: [...policies, ...storeys] }],
      'no-restricted-imports': [
        'error',
        {
          paths: [
            {
              name: '@ionic/angular',
              message: 'Import from its own entry, such as @ionic/angular/ion-modal.',
            },
          ],
          patterns: [
            {
              group: [
                '@capacitor/*',
                '@capacitor-*/*',
                '@capawesome/*',
                '@capgo/*',
                '@pantrist/*',
                'capacitor-*',
              ],
              message: 'Only core/device and core/storage touch a native plugin.',
            },
          ],
        },
      ],
      '@ngrx/prefer-effect-callback-in-block-statement': 'off',
      '@ngrx/prefer-inline-action-props': 'off',
      '@angular-eslint/component-selector': [
        'error',
        { type: 'element', prefix: 'vylo', style: 'kebab-case' },
      ],
      '@angular-eslint/directive-selector': [
        'error',
        { type: 'attribute', prefix: 'vylo', style: 'camelCase' },
      ],
      '@angular-eslint/component-class-suffix': ['error', { suffixes: ['Component', 'Page'] }],
      '@angular-eslint/prefer-on-push-component-change-detection': 'error',
    },
  },
  {
    files: ['src/app/core/device/**', 'src/app/core/storage/**'],
    rules: { 'no-restricted-imports': 'off' },
  },
  {
    files: ['src/**/*.html'],
    extends: [...angular.configs.templateRecommended, ...angular.configs.templateAccessibility],
  },
);
