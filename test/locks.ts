import { onTestFinished } from "vitest";

/** The browser's locks, which the test's DOM lacks. Answers the names of those that are held. */
export function keepLocks(): string[] {
  const held: string[] = [];
  const locks = {
    async request(name: string, _options: object, run: () => Promise<void>) {
      held.push(name);
      await run();
      held.splice(held.indexOf(name), 1);
    },
    query: async () => ({ held: held.map((name) => ({ name })) }),
  };
  Object.defineProperty(navigator, "locks", { configurable: true, value: locks });
  onTestFinished(() => void Reflect.deleteProperty(navigator, "locks"));
  return held;
}
