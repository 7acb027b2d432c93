/*
 * Holds the plan codes and the name, description and page for each, and draws a plan's label from
 * them. The codes are the values that the form stores and the service receives, so changing one
 * changes the requests too.
 */
import Typography from "@mui/material/Typography";
import { getEnvironmentValue } from "~/services/environment";
import { ExternalLink } from "~/ui/text/ExternalLink";

export const PlanCode = {
  connect: "KT-CONNECT",
  assist: "KT-ASSIST",
  assistPremium: "KT-ASSIST-PREMIUM",
  legacyFarview: "LEGACY-FARVIEW",
} as const;
/**
 * Shares its name with the object above, so one import gives both the values and the union of
 * them. `planTable` is keyed by it, and a new code does not compile until it has an entry there.
 */
export type PlanCode = (typeof PlanCode)[keyof typeof PlanCode];

/** `page` lies below the brand's address for its plans. */
export const planTable: Record<PlanCode, { name: string; description: string; page?: string }> = {
  [PlanCode.connect]: {
    name: "Keystead Connect",
    description: "Remote access to the system from the mobile app.\nIncludes voice control, notifications and cloud backups.",
    page: "connect",
  },
  [PlanCode.assist]: {
    name: "Keystead Assist",
    description: "Remote support for your customer from the Keystead Assist Team.",
    page: "assist",
  },
  [PlanCode.assistPremium]: {
    name: "Keystead Assist Premium",
    description: "Everything in Assist, with priority support and proactive monitoring.",
  },
  [PlanCode.legacyFarview]: {
    name: "Farview",
    description: "Remote access for systems that are not moving to Keystead Connect.",
    page: "farview",
  },
};

export function PlanLabel({ code }: { code: PlanCode }) {
  // Premium has no page and so gets no link. Without a configured address no label has one.
  const { name, page } = planTable[code];
  const plansAddress = getEnvironmentValue("KEYSTEAD_PLANS_URL");
  return (
    <span>
      {name}
      {code === PlanCode.legacyFarview && (
        <Typography component="span" color="textSecondary">
          {" (Limited Offering)"}
        </Typography>
      )}
      {page && plansAddress && (
        <>
          {" - "}
          <ExternalLink href={`${plansAddress}/${page}`} underline="always">
            Learn more
          </ExternalLink>
        </>
      )}
    </span>
  );
}
