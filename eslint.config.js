/*
 * Layers linting from general to specific: shared recommended sets, project overrides, then a ban
 * per source folder on imports through the `@/` alias.
 */
import pluginVue from 'eslint-plugin-vue'
import tseslint from 'typescript-eslint'

// Imports run one way: pages → components → store → core.
const below = (files, ...banned) => ({
  files,
  rules: { '@typescript-eslint/no-restricted-imports': ['error', { patterns: banned.map(name => `@/${name}/*`) }] },
})

/**
 * For the same file a later entry overrides an earlier one, so the project's own rules must stay
 * below the shared sets.
 */
export default tseslint.config(
  { ignores: ['dist', 'dist-phone', '.data', '.cache', 'test-results'] },
  ...tseslint.configs.recommended,
  ...pluginVue.configs['flat/essential'],
  { files: ['**/*.vue'], languageOptions: { parserOptions: { parser: tseslint.parser } } },
  {
    rules: {
      'vue/multi-word-component-names': 'off',
      '@typescript-eslint/no-unused-vars': ['error', { ignoreRestSiblings: true }],
    },
  },
  below(['src/core/**'], 'store', 'components', 'pages'),
  below(['src/store/**'], 'components', 'pages'),
  below(['src/components/**'], 'pages'),
)
