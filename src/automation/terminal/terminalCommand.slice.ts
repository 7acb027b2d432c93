import { api } from "~/services/api";
import { post } from "~/services/requests";

const terminalCommandApi = api.enhanceEndpoints({ addTagTypes: ["keysteadTerminalcommandV1"] }).injectEndpoints({
  endpoints: (build) => ({
    postKeysteadTerminalcommandV1: build.mutation<{ result?: string }, { deviceId: string; command: string; param: string }>({
      query: post("v1/keystead/terminalcommand"),
      invalidatesTags: ["keysteadTerminalcommandV1"],
    }),
  }),
});

export const { usePostKeysteadTerminalcommandV1Mutation } = terminalCommandApi;
