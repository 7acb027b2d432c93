/*
 * Lists a card for each source of the device, with a button to add another. The useAurixSources
 * hook supplies both the data and the writes; the page only ties each card's changes to its source
 * id. Until the first data arrives, a wait or failure notice stands in for the list.
 */
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import { useDevice } from "~/device-page/DeviceContext";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { AudioPage } from "../AudioPage";
import { SourceCard } from "./SourceCard";
import { useAurixSources } from "./useAurixSources";

export function SourceSetupPage() {
  const { deviceId } = useDevice();
  const { read, sources, postAURIXSource, canAddSource, addAnotherSource, calculateIsInputDisabled } = useAurixSources(deviceId);

  // Keying the cards by id keeps each card's state with its source when the list grows.
  return (
    <AudioPage page="create-sources" title="Add Source" description="Create sources for your project">
      {read.currentData ? (
        <Stack sx={{ gap: 5 }}>
          {sources.map((source) => (
            <SourceCard
              key={source.id}
              source={source}
              isInputTaken={calculateIsInputDisabled}
              onChange={(changes) => postAURIXSource(source.id, changes)}
            />
          ))}
          <Button variant="text" disabled={!canAddSource} onClick={addAnotherSource} sx={{ alignSelf: "flex-start" }}>
            Add Another source
          </Button>
        </Stack>
      ) : (
        <WaitOrFailure read={read} text="The sources could not be read." />
      )}
    </AudioPage>
  );
}
