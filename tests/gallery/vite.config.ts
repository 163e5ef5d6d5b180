import { defineConfig } from 'vite';
import { generatedAssets } from '../../scripts/build/generatedAssets.ts';

export default defineConfig({
  root: import.meta.dirname,
  publicDir: '../../public',
  plugins: [generatedAssets()],
  build: { target: 'es2022', emptyOutDir: true },
});
