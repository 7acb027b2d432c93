import { type ReactNode, useMemo } from "react";
import { type FlagClient, FlagContext, useFlagClient } from "~/services/flags/FlagContext";
import { useFreshRead } from "../writes/useFreshRead";
import { PageLoadingIndicator } from "./PageLoadingIndicator";
import { WaitOrFailure } from "./WaitOrFailure";

type Props = { children: ReactNode };

/**
 * For what a flag tells where to store something, or how to send it: drawn only with an answer of the flag service, be it an earlier
 * one. Everything else goes on with the built-in defaults when the service is silent.
 */
export function KnownFlags({ children }: Props) {
  const client = useFlagClient();
  if (!client.isSettled) return <PageLoadingIndicator />;
  // To disconnect is a developer's choice of the defaults.
  if (client.treatments || client.isDisconnected || !client.readAgain) return children;
  return (
    <AwaitedFlags client={client} readAgain={client.readAgain}>
      {children}
    </AwaitedFlags>
  );
}

function AwaitedFlags({ client, readAgain, children }: Props & { client: FlagClient; readAgain: NonNullable<FlagClient["readAgain"]> }) {
  const read = useFreshRead(readAgain);
  const treatments = read.currentData;
  const known = useMemo(() => ({ ...client, treatments }), [client, treatments]);
  if (!treatments) return <WaitOrFailure read={read} text="The features of your account could not be read." />;
  return <FlagContext value={known}>{children}</FlagContext>;
}
