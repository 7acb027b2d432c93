/*
 * Runs endpoints of the request cache by name, without drawing anything. `send` performs a read or
 * write through the store, `cached` looks at what the store holds now, and `showsInCachedRead`
 * joins them to prove that a write refreshes an earlier read.
 */
import { waitFor } from "@testing-library/react";
import { expect } from "vitest";
import { api } from "~/services/api";
import { store } from "~/services/store";

// Slices' endpoints by their names, for tables of cases. A test imports the slices that it names.

type Endpoint = { initiate(argument?: object): never; select(argument?: object): (state: unknown) => { data?: unknown } };

const endpointOf = (name: string) => (api.endpoints as Record<string, Endpoint>)[name];

export const send = (name: string, argument?: object) =>
  store.dispatch<{ unwrap(): Promise<unknown> }>(endpointOf(name).initiate(argument)).unwrap();

export const cached = (name: string, argument?: object) => endpointOf(name).select(argument)(store.getState()).data;

export type CachedChange = [write: string, change: object, read: string, argument: object | undefined, after: object];

export async function showsInCachedRead(...[write, change, read, argument, after]: CachedChange) {
  // The read must not match beforehand, or the last check would prove nothing. It also leaves a
  // subscription behind, which lets the write's invalidation fetch it again.
  expect(await send(read, argument)).not.toMatchObject(after);
  await send(write, change);
  await waitFor(() => expect(cached(read, argument)).toMatchObject(after));
}
