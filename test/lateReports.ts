import { expect } from "vitest";
import { forgetWrites } from "~/services/lateReports";
import type { StoredRecord } from "~/services/storedRecord";
import { send } from "./endpoints";
import { service } from "./service";

const LATE_SECONDS = 20;
/** Some settings take a device off the network for a moment. */
const AWAY_SECONDS = 30;

/**
 * Changes a record twice in a row while its device still reports the old state. `shown` is what a form starts from that is
 * opened at once, `held` what the device holds in the end. They must be the same, but for what the device counts itself.
 */
export async function changeTwice<Answer>(
  { change, read }: Pick<StoredRecord<Answer>, "change" | "read">,
  edit: (fresh: Answer, time: 1 | 2) => Promise<unknown>,
) {
  service.signIn();
  service.pace.reportSeconds = LATE_SECONDS;
  await change((fresh) => edit(fresh, 1));
  await change((fresh) => edit(fresh, 2));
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
  const outcome = await changeTwice(stored(deviceId), (fresh, time) => send(write, { ...body(fresh, time), deviceId }));
  expect(settingsOf(outcome.shown)).toEqual(settingsOf(outcome.held));
  expect(outcome.held).toMatchObject(held);
}

export const changed = <Item extends object>(items: Item[], position: number, fields: object) =>
  items.map((item, place) => (place === position ? { ...item, ...fields } : item));

export const including = (...items: object[]) => expect.arrayContaining(items.map((item) => expect.objectContaining(item)));
