/*
 * Leads the user through three yes-or-no questions and a last warning before a takeover starts.
 * StepDialog passes the answers to the questions step as shared data, and each new answer goes
 * back through setSharedData. From them the step works out a recommendation and tells the dialog
 * whether the user may go on. Finishing calls startTakeover, while the parent decides through
 * isConfirmationOpen when the dialog is open.
 */
import Box from "@mui/material/Box";
import FormControl from "@mui/material/FormControl";
import FormControlLabel from "@mui/material/FormControlLabel";
import FormLabel from "@mui/material/FormLabel";
import Radio from "@mui/material/Radio";
import RadioGroup from "@mui/material/RadioGroup";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useEffect } from "react";
import { type StepContentProps, StepDialog, type StepDialogStep } from "~/ui/wizard/StepDialog";
import { recommendationFor, type TakeoverAnswers, takeoverQuestionDefaults } from "./takeoverQuestions";

type SharedData = { questions: TakeoverAnswers };
type QuestionName = keyof TakeoverAnswers;
type Answer = TakeoverAnswers[QuestionName];

/**
 * The questions appear in this order. A name added to TakeoverAnswers but not here could never be
 * answered, and a null default for it would block the dialog.
 */
const QUESTIONS: { name: QuestionName; desc: string }[] = [
  { name: "newDealer", desc: "Are the devices you are trying to takeover in your Velmora account but registered to a different Customer?" },
  { name: "newCustomer", desc: "Are you taking over this system because the end-customer has changed?" },
  { name: "keysteadInstalled", desc: "Is Keystead already installed on this system?" },
];

type QuestionProps = { name: QuestionName; desc: string; value: Answer; onChange(value: Answer, name: QuestionName): void };

/**
 * A null value marks an open question: neither radio is checked, yet the group stays controlled,
 * which undefined would end. The name goes back with the answer, so the caller can tell which
 * question changed.
 */
function YesNoQuestion({ name, desc, value, onChange }: QuestionProps) {
  // Contains the question's name because radios sharing one name would act as a single group, and
  // the id also ties the label to its group.
  const id = `row-radio-buttons-group-${name}`;
  return (
    <FormControl>
      <FormLabel id={id}>{desc}</FormLabel>
      <RadioGroup row name={id} aria-labelledby={id} value={value} onChange={(_, answer) => onChange(answer as Answer, name)}>
        <FormControlLabel value="yes" label="Yes" control={<Radio />} />
        <FormControlLabel value="no" label="No" control={<Radio />} />
      </RadioGroup>
    </FormControl>
  );
}

function TakeoverQuestionsStep({ index, sharedData, setSharedData, toggleEnableNext }: StepContentProps<SharedData>) {
  const answers = sharedData?.questions ?? takeoverQuestionDefaults;
  const recommendation = recommendationFor(answers);
  // One open answer is enough to block: yes, no, null gives false. With all three given, only a
  // recommendation marked disabled still blocks, and having none counts as consent.
  const canGoOn = !Object.values(answers).includes(null) && !recommendation?.disabled;
  // Runs as an effect because it changes the state of the dialog, which must not happen while this
  // step renders.
  useEffect(() => toggleEnableNext(canGoOn, index), [canGoOn, index, toggleEnableNext]);

  return (
    <Stack sx={{ gap: 3 }}>
      <Typography>Answer a few questions about the system's status. Your answers will help us recommend the correct next steps</Typography>
      {QUESTIONS.map((question) => (
        <YesNoQuestion
          key={question.name}
          {...question}
          value={answers[question.name]}
          onChange={(value, name) => setSharedData({ questions: { ...answers, [name]: value } })}
        />
      ))}
      {recommendation && (
        <Box sx={{ p: 3, borderRadius: 1, bgcolor: "background.accent" }}>
          <Typography component="h3" sx={{ textAlign: "center", fontWeight: 700 }}>
            Next Steps
          </Typography>
          <Typography sx={{ whiteSpace: "pre-line" }}>{recommendation.displayMessage}</Typography>
        </Box>
      )}
    </Stack>
  );
}

function LastWarningStep() {
  return (
    <Typography>
      The Pro device will scan the network, and you then choose the location to take over. A finished takeover cannot be undone.
    </Typography>
  );
}

type Props = { isConfirmationOpen: boolean; isStarting: boolean; onClose(): void; startTakeover(): void };

export function SystemTakeoverConfirmationDialog({ isConfirmationOpen, isStarting, onClose, startTakeover }: Props) {
  // Built anew on each render so that isStarting reaches the second step, where it shows the
  // button as loading and locks the way back. The first step starts with next blocked until its
  // effect reports complete answers.
  const steps: StepDialogStep<SharedData>[] = [
    { title: "Before You Begin", Content: TakeoverQuestionsStep, canClickNext: false },
    {
      title: "Confirm System Takeover",
      Content: LastWarningStep,
      nextButtonText: "Start Takeover",
      isLoadingNext: isStarting,
      canClickNext: isConfirmationOpen,
      canClickBack: !isStarting,
    },
  ];
  return (
    <StepDialog
      steps={steps}
      initialData={{ questions: takeoverQuestionDefaults }}
      isOpen={isConfirmationOpen}
      persist={false}
      onClose={onClose}
      onFinish={startTakeover}
    />
  );
}
