import useMediaQuery from "@mui/material/useMediaQuery";

export function useIsBelowMd(): [isBelowMd: boolean] {
  return [useMediaQuery((theme) => theme.breakpoints.down("md"), { noSsr: true })];
}
