/*
 * Offers the four filtering levels as a group of cards of which at most one is selected. The
 * chosen level lives in the parent: it comes in as `level`, and a click goes back out through
 * `onChange`, so a card changes only once the parent has passed the new level down. The category
 * lists are text for the reader and take no part in what is saved.
 */
import Grid from "@mui/material/Grid";
import { BlockedCategories, ContentFilteringOptionCard } from "./ContentFilteringOptionCard";
import type { ContentFilteringLevel } from "./contentFiltering.slice";

type Props = { level: ContentFilteringLevel; onChange(level: ContentFilteringLevel): void };

/**
 * Each description builds on the level before it, so a card lists just what its level adds. A
 * category moved to another level must leave its old list, or two cards would claim it.
 */
export function FilteringLevels({ level, onChange }: Props) {
  // Gives a card both its state and its action from one level code, so the two can't drift apart.
  // With `level` "LIGHT", `choice("LIGHT")` is selected and the other three are not; clicking the
  // Strict card calls `onChange("STRICT")`.
  const choice = (offered: ContentFilteringLevel) => ({ isSelected: level === offered, onSelect: () => onChange(offered) });
  return (
    <Grid container spacing={2} role="radiogroup" aria-label="Content Filtering">
      <ContentFilteringOptionCard
        title="Basic Security Only"
        description="Enforce SafeSearch protocols and basic security prevention. No content filtering applied"
        {...choice("BASIC")}
      />
      <ContentFilteringOptionCard
        title="Basic Security + Light Filtering"
        description="Provides basic security, and adds protection from the following:"
        {...choice("LIGHT")}
      >
        <BlockedCategories names={["Pornography", "Sexuality/adult material", "Proxy/anonymizer websites"]} />
      </ContentFilteringOptionCard>
      <ContentFilteringOptionCard
        title="Basic Security + Medium Filtering"
        description="Provides basic security, light filtering, and adds protection from the following:"
        {...choice("MEDIUM")}
      >
        <BlockedCategories
          group="Adult-Related Content"
          names={["Alcohol and drugs", "Gambling", "Dating", "Weapon sales", "Nudity", "Lingerie/swimsuit"]}
        />
        <BlockedCategories
          group="Illegal/Explicit Websites"
          names={[
            "Child abuse",
            "Extremist groups",
            "Discrimination",
            "Hacking",
            "Drug abuse",
            "Illegal or unethical",
            "Explicit violence",
            "Plagiarism",
          ]}
        />
      </ContentFilteringOptionCard>
      <ContentFilteringOptionCard
        title="Basic Security + Strict Filtering"
        description="Provides basic security, medium filtering, and adds protection from the following:"
        {...choice("STRICT")}
      >
        <BlockedCategories
          group="File Sharing and Downloads"
          names={["Freeware/software downloads", "File sharing/storage", "Peer-to-peer file sharing", "Streaming media/download"]}
        />
        <BlockedCategories
          group="Online Communications"
          names={["Internet telephony", "Instant messaging", "Social networking", "Web/video chat", "Web-based email"]}
        />
        <BlockedCategories group="Other" names={["Auctions", "Games", "Unrated content"]} />
      </ContentFilteringOptionCard>
    </Grid>
  );
}
