import { expect, onTestFinished } from "vitest";
import { forgetWrites, onAwaitedSecrets } from "~/services/lateReports";
import { API_RESET, store } from "~/services/store";
import type { StoredRecord } from "~/services/storedRecord";
import { send } from "./endpoints";
import { resetService, service } from "./service";
import { inSecondTab, thenLoadAnew } from "./tabs";

const LATE_SECONDS = 20;
/** Some settings take a device off the network for a moment. */
const AWAY_SECONDS = 30;

const isSecretName = (text: unknown) => typeof text === "string" && /pass|secret|psk|key$|community/i.test(text);

function secretsIn(value: unknown, name = ""): string[] {
  if (typeof value === "string") return isSecretName(name) && value.length > 3 ? [value] : [];
  if (typeof value !== "object" || value === null) return [];
  const label = Object.values(value).find(isSecretName);
  return Object.entries(value).flatMap(([field, inner]) =>
    secretsIn(inner, Array.isArray(value) ? name : field === "value" ? label : field),
  );
}

/** The browser's storage must hold nothing that a device has been given to keep to itself. */
function expectNoSecretIsKept() {
  const kept = JSON.stringify({ ...localStorage });
  const secrets = service.requests().flatMap(({ method, body }) => (method === "GET" ? [] : secretsIn(body)));
  expect(secrets.filter((secret) => kept.includes(secret))).toEqual([]);
}

/**
 * Changes a record twice in a row while its device still reports the old state: the second time in another tab, after the first
 * has been loaded anew. `shown` is what a form starts from that is opened at once, `held` what the device holds in the end. They
 * must be the same, but for what the device counts itself.
 */
export async function changeTwice<Answer>(
  { change, read }: Pick<StoredRecord<Answer>, "change" | "read">,
  edit: (fresh: Answer, time: 1 | 2) => Promise<unknown>,
  { inOneTab = false } = {},
) {
  service.signIn();
  service.pace.reportSeconds = LATE_SECONDS;
  onAwaitedSecrets((isAwaited) => isAwaited && service.world.clock.advance(LATE_SECONDS * 1000));
  onTestFinished(() => onAwaitedSecrets(() => {}));
  const changeFirst = () => change((fresh) => edit(fresh, 1));
  const changeAgain = () => change((fresh) => edit(fresh, 2));
  if (inOneTab) {
    await changeFirst();
    await changeAgain();
  } else {
    await thenLoadAnew(changeFirst);
    await inSecondTab(read, changeAgain);
  }
  expectNoSecretIsKept();
  const shown = await read();

  service.world.clock.advance((LATE_SECONDS + AWAY_SECONDS) * 1000);
  forgetWrites();
  return { shown, held: await read() };
}

type LateCase<Answer> = {
  deviceId: string;
  stored(deviceId: string): StoredRecord<Answer>;
  /** The slice's write, and its body but for the device. */
  write: string;
  body(fresh: Answer, time: 1 | 2): object;
  /** The settings among what is read, where the device adds counters or states of its own. */
  settingsOf?(answer: Answer): unknown;
  /** What is there in the end. */
  held: object;
};

/** A row of a table for `losesNothing`. */
export const lateCase = <Answer>(row: LateCase<Answer>) => row as unknown as LateCase<never>;

export async function losesNothing({ deviceId, stored, write, body, held, settingsOf = (answer) => answer }: LateCase<never>) {
  for (const inOneTab of [true, false]) {
    const change = (fresh: never, time: 1 | 2) => send(write, { ...body(fresh, time), deviceId });
    const outcome = await changeTwice(stored(deviceId), change, { inOneTab });
    expect(settingsOf(outcome.shown)).toEqual(settingsOf(outcome.held));
    expect(outcome.held).toMatchObject(held);
    store.dispatch(API_RESET);
    expect(resetService()).toEqual([]);
  }
}

export const changed = <Item extends object>(items: Item[], position: number, fields: object) =>
  items.map((item, place) => (place === position ? { ...item, ...fields } : item));

export const including = (...items: object[]) => expect.arrayContaining(items.map((item) => expect.objectContaining(item)));
