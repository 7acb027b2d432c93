/*
 * Keeps the list of announcements up to date by polling and draws a strip for each, with a dismiss
 * button and a link button where the announcement asks for them. A dismissal goes to the service,
 * and the list changes when the query is read again.
 */
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import { useNavigate } from "react-router";
import { openExternal } from "~/services/phone/openExternal";
import { internalPath } from "../internalPath";
import { useGetBannersV1Query, usePostBannersDismissV1Mutation } from "./banners.slice";
import { ServiceBanner } from "./ServiceBanner";

const POLL_INTERVAL_MS = 30_000;

/** The service's announcements to every signed-in user. */
export function ServiceBanners({ skipNotices = false }: { skipNotices?: boolean }) {
  // The default covers both a skipped query and one without an answer yet, so nothing is drawn
  // then. During a poll `currentData` keeps the last list, as the argument stays the same, and the
  // strips do not flicker.
  const { currentData: banners = [] } = useGetBannersV1Query(undefined, { pollingInterval: POLL_INTERVAL_MS, skip: skipNotices });
  const [dismiss] = usePostBannersDismissV1Mutation();
  const navigate = useNavigate();

  function follow(address: string) {
    const path = internalPath(address);
    if (path) navigate(path);
    else openExternal(/^https?:\/\//i.test(address) ? address : `http://${address}`);
  }

  // However much there is to announce, most of the screen stays the application's.
  return (
    <Box sx={{ flexShrink: 0, maxHeight: "40vh", overflowY: "auto" }}>
      {banners.map(({ bannerId, titleText, bannerText, type, hasDismiss, callToActionUrl, callToActionText }) => (
        <ServiceBanner key={bannerId} titleText={titleText} bannerText={bannerText} type={type}>
          {hasDismiss && (
            <Button size="small" variant="outlined" onClick={() => dismiss({ bannerId })}>
              dismiss
            </Button>
          )}
          {callToActionUrl ? (
            <Button size="small" onClick={() => follow(callToActionUrl)}>
              {callToActionText}
            </Button>
          ) : null}
        </ServiceBanner>
      ))}
    </Box>
  );
}
