/*
 * Defines the requests for a location's commands and keeps the cached lists in step with them.
 * Reads fill in omitted delays and steps and sort the commands, so the rest of the code can rely
 * on complete records in display order. Running, moving and deleting patch the cached lists
 * directly, while creating, updating and deleting also invalidate their tag, so that lists in use
 * are read again.
 */
import { api } from "~/services/api";
import { optimistically, patchAll, patchOnSuccess } from "~/services/cachePatches";
import { filterPair } from "~/services/filters";
import { del, getList, post, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";
import { type ClientCommand, type CommandDevice, type CommandSettings, CommandStatus } from "./ClientCommand";

type Commands = { items: ClientCommand[] };
type OfCommand = { commandId: string };

/** The service leaves out a delay of nothing, too. */
const complete = (command: ClientCommand): ClientCommand => ({
  ...command,
  delayAfterRun: command.delayAfterRun ?? 0,
  steps: command.steps?.map((step) => ({ ...step, delay: step.delay ?? 0 })) ?? [],
});

/**
 * The endpoints are injected in two rounds because the patches below need `listCommands`, and the
 * mutations in turn need the patches.
 */
const readsApi = api.enhanceEndpoints({ addTagTypes: ["connectCommandsV1"] }).injectEndpoints({
  endpoints: (build) => ({
    listCommands: build.query<Commands, { locationId: string; filter?: string }>({
      query: getList("v1/connect/commands"),
      // `move` finds its target by position, so the list has to be in display order from the
      // start. `toSorted` returns a new array.
      transformResponse: ({ items }: Commands) => ({
        items: items.map(complete).toSorted((one, other) => one.displayOrder - other.displayOrder),
      }),
      providesTags: ["connectCommandsV1"],
    }),
    listCommandDevices: build.query<{ items: CommandDevice[] }, { locationId: string }>({ query: getList("v1/connect/commands/devices") }),
  }),
});

export const { listCommands } = readsApi.endpoints;

const markExecuting = ({ commandId }: OfCommand) =>
  patchAll(listCommands, ({ items }) => {
    // A cached list that does not hold the command is left as it is.
    const command = items.find((one) => one.commandId === commandId);
    if (command) command.status = CommandStatus.Executing;
  });

/**
 * `displayOrder` is the new place, counted from 1.
 */
const move = ({ commandId, displayOrder }: OfCommand & { displayOrder: number }) =>
  patchAll(listCommands, ({ items }) => {
    const from = items.findIndex((one) => one.commandId === commandId);
    // Without this, an index of -1 would make `splice` take out the last command instead.
    if (from < 0) return;
    // The inner `splice` runs first, so the target index applies to the list without the moved
    // command. Moving A to place 3 in A, B, C leaves B, C and inserts at index 2, which gives B,
    // C, A.
    items.splice(displayOrder - 1, 0, ...items.splice(from, 1));
    // Numbers all commands from 1 without gaps, so that the stored order and the position agree
    // again for the next move.
    for (const [index, command] of items.entries()) command.displayOrder = index + 1;
  });

/**
 * Takes several ids, as the request does. Ids that are not in a list have no effect on it.
 */
const remove = (ids: string[]) =>
  patchAll(listCommands, (answer) => {
    answer.items = answer.items.filter(({ commandId }) => !ids.includes(commandId));
  });

const commandsApi = readsApi.injectEndpoints({
  // The literal types of `replaceIfExists` make callers pass false when creating and true when
  // updating, so the two cannot be mixed up unnoticed.
  endpoints: (build) => ({
    runCommand: build.mutation<ServiceAnswer, OfCommand>({
      query: post("v1/connect/commands/run"),
      // The patch waits for the service to accept the run, so a refused command is not shown as
      // executing. No tag is invalidated here, so this request alone does not cause the list to be
      // read again.
      onQueryStarted: (command, mutation) => patchOnSuccess(mutation, markExecuting(command)),
    }),
    reorderCommand: build.mutation<ServiceAnswer, OfCommand & { displayOrder: number }>({
      query: put("v1/connect/commands/order"),
      // The move is shown ahead of the answer, since a dropped row would otherwise jump back to
      // its old place in the meantime.
      onQueryStarted: (order, mutation) => optimistically(mutation, move(order)),
    }),
    deleteCommands: build.mutation<ServiceAnswer, { ids: string[] }>({
      query: del("v1/connect/commands"),
      // The rows go as soon as the deletion has succeeded, without waiting for the list to be read
      // again.
      onQueryStarted: ({ ids }, mutation) => patchOnSuccess(mutation, remove(ids)),
      invalidatesTags: ["connectCommandsV1"],
    }),
    createCommand: build.mutation<ServiceAnswer, CommandSettings & { replaceIfExists: false }>({
      query: post("v1/connect/commands"),
      invalidatesTags: ["connectCommandsV1"],
    }),
    updateCommand: build.mutation<ServiceAnswer, CommandSettings & OfCommand & { replaceIfExists: true }>({
      query: put("v1/connect/commands"),
      invalidatesTags: ["connectCommandsV1"],
    }),
  }),
});

export const {
  useListCommandDevicesQuery,
  useRunCommandMutation,
  useReorderCommandMutation,
  useDeleteCommandsMutation,
  useCreateCommandMutation,
  useUpdateCommandMutation,
} = commandsApi;

/**
 * Asks for the list with a filter on one id. The filter is part of the query's arguments, so the
 * result is cached apart from the full list of the location.
 */
export const storedCommand = (locationId: string, commandId: string) =>
  storedRecord(listCommands, { locationId, filter: filterPair("commandId", commandId) });
