/** A canvas on which every stroke is accepted and lost. */
export function blindCanvas() {
  const canvas = { width: 800, height: 400, getContext: () => context };
  const context = new Proxy({ canvas, measureText: () => ({ width: 40 }) }, { get: (own, name) => Reflect.get(own, name) ?? (() => {}) });
  return canvas as unknown as HTMLCanvasElement;
}
